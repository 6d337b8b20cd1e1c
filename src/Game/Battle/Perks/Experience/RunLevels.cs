namespace Sproutmere;

/// <summary>Gives experience for kills and merges, and offers perks when it reaches a new level.</summary>
public sealed class RunLevels
{
    /// <summary>How long a merge is worth looking at, with its sparks and what they let grow. No new level covers that.</summary>
    public const float MergeSeconds = 1.4f;

    private const float BossFallSeconds = 1; // nor his end
    private const float LandingSeconds = 0.3f; // nor a plant that has just landed; any later, the player reaches for the next card
    private const float ReadSeconds = 1.5f; // nor cards that he has just exchanged, or why two plants don't merge
    private const float SecondsBetweenLooks = 0.1f;
    private const int MostLooks = 150; // the last enemy may be out of reach

    private readonly StageManager _stageManager;
    private readonly ExpManager _expManager;
    private readonly SignalBus _signalBus;
    private readonly GameLoop _loop;
    private readonly BattleField _field;
    private readonly DragDropController _hand;
    private readonly WorldMaskController _mask;
    private double _reachedAt = double.NaN;
    private double _busyUntil;

    public RunLevels(
        StageManager stageManager, ExpManager expManager, SignalBus signalBus, GameLoop loop, BattleField field, DragDropController hand,
        WorldMaskController mask)
    {
        (_stageManager, _expManager, _signalBus, _loop) = (stageManager, expManager, signalBus, loop);
        (_field, _hand, _mask) = (field, hand, mask);
        signalBus.Subscribe<SoldierKilledSignal>(OnEnemyKilled);
        signalBus.Subscribe<PlantMergeSignal>(OnPlantMerged);
        signalBus.Subscribe<SuperMergeSignal>(_ => KeepFree(SuperMergeView.Seconds)); // its banner lasts longer
        signalBus.Subscribe<PlaceableDroppedSignal>(_ => KeepFree(LandingSeconds));
        signalBus.Subscribe<RerollSignal>(_ => KeepFree(ReadSeconds));
        signalBus.Subscribe<MergeInfoSignal>(_ => KeepFree(ReadSeconds));
        signalBus.Subscribe<LevelUpSignal>(OnLevelUp);
    }

    /// <summary>New levels that the player has not been told of.</summary>
    public int LevelsDue { get; private set; }

    private bool IsRunning => _stageManager.ActiveStage is { IsRunning: true };

    // He looks at a merge, has a plant or a tool in hand or is just taking it, or has stopped the battle for something else.
    private bool IsPlayerBusy =>
        _field.IsPaused || _loop.Time.Scale == 0 || !_hand.CanPickPath || _loop.Input.IsHeld || _mask.IsListening
        || _loop.Time.UnscaledSeconds < _busyUntil;

    /// <summary>Tells the player of new levels, one after the other, when he has time for them.</summary>
    public void Announce(int levels)
    {
        LevelsDue += levels;
        for (; levels > 0; levels--)
            Celebrate(MostLooks);
    }

    private void OnEnemyKilled(SoldierKilledSignal signal)
    {
        if (!IsRunning || signal.soldier.Settings is not EnemySettings enemy)
            return;

        var point = signal.soldier.Transform.Point;
        if (enemy.IsBoss())
            _stageManager.ActiveStage.After(BossFallSeconds, () => _expManager.AddExpWithVfx(enemy.rewardExp, point));
        else
            _expManager.AddExpWithVfx(enemy.rewardExp, point);
    }

    private void OnPlantMerged(PlantMergeSignal signal)
    {
        KeepFree(MergeSeconds);
        _expManager.AddExpWithVfx(_expManager.GetExpForMerge(signal.mergedPlant.Settings.mergeLevel), signal.mergedPlant.Transform.Point);
    }

    // A fast battle doesn't make the player faster.
    private void KeepFree(float seconds) => _busyUntil = Math.Max(_busyUntil, _loop.Time.UnscaledSeconds + seconds);

    // Several levels at once bring one perk.
    private void OnLevelUp(LevelUpSignal _)
    {
        if (!IsRunning || _loop.Time.UnscaledSeconds == _reachedAt)
            return;

        _reachedAt = _loop.Time.UnscaledSeconds;
        Announce(1);
    }

    // A perk is of no use to those who have as good as won: their level is forgotten with the last enemy.
    private void Celebrate(int looks)
    {
        if (IsRunning && (IsPlayerBusy || looks > 0 && _stageManager.ActiveStage.IsNearlyWon))
        {
            _stageManager.ActiveStage.After(SecondsBetweenLooks, () => Celebrate(IsPlayerBusy ? looks : looks - 1));
            return;
        }

        LevelsDue--;
        if (!IsRunning)
            return;

        _signalBus.Fire(new ShowLevelUpSignal(OfferPerks));
        TobLogger.LogAlways("Player Leveled Up");
    }

    // The last farm may have been destroyed by a shot that was still in the air.
    private void OfferPerks()
    {
        if (IsRunning)
            _signalBus.Fire(new ShowPerkSelectionPopupSignal());
        else
            _signalBus.Fire(new GameplayPauseSignal(false));
    }
}
