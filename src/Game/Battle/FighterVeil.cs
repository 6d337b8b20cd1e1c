namespace Sproutmere;

/// <summary>
/// Where the player also builds during the fight, the fighters turn faint while he has something in hand, so that he sees the boards
/// behind them.
/// </summary>
public sealed class FighterVeil : ITickable
{
    private const float Faint = 0.35f;
    private const float FadeSeconds = 0.15f;

    private readonly StageManager _stageManager;
    private readonly GameLoop _loop;
    private bool _isBuilding;
    private float _alpha = 1;

    public FighterVeil(StageManager stageManager, SignalBus signalBus, GameLoop loop)
    {
        (_stageManager, _loop) = (stageManager, loop);
        signalBus.Subscribe<PlaceableActivatedSignal>(_ => _isBuilding = true);
        signalBus.Subscribe<PlaceableDroppedSignal>(_ => _isBuilding = false);
    }

    public void Tick()
    {
        if (!_isBuilding && _alpha == 1)
            return;

        var step = (1 - Faint) * _loop.Time.UnscaledDelta / FadeSeconds;
        _alpha = Math.Clamp(_alpha + (_isBuilding ? -step : step), Faint, 1);
        foreach (var fighter in _stageManager.ActiveStage.PlayerSoldiers.Concat(_stageManager.ActiveStage.EnemySoldiers))
            fighter.Figure.Rig.Look = fighter.Figure.Rig.Look with { Alpha = _alpha };
    }
}
