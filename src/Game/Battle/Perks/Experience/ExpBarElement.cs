namespace Sproutmere;

/// <summary>Shows the way to the next run level. Experience flies to its star.</summary>
public sealed class ExpBarElement : Component
{
    // New experience shows at once in white, and the blue part follows.
    private const float ChangeFillDelay = 0.1f;
    private const float ChangeFillSeconds = 0.2f;
    private const float FillDelay = 0.5f;
    private const float FillSeconds = 0.5f;

    private Image _fill;
    private Image _changeFill;
    private Label _expText;
    private Image _icon;
    private CoinParticleController _flight;
    private ExpManager _expManager;
    private RunLevels _levels;

    public static ExpBarElement Template() => Ui.View<ExpBarElement>(bar =>
    {
        var attractor = new Attractor();
        return Ui.Image("ui/progress-track").Size(340, 46).With(
            (bar._changeFill = Ui.Image("ui/progress-white", FillFrom.Left, 0)).Fill(7),
            (bar._fill = Ui.Image("ui/progress-blue", FillFrom.Left, 0)).Fill(7),
            bar._expText = Ui.Label("", 30),
            (bar._icon = Ui.Image("icons/experience").Also(attractor)).Size(78).CentreAt(4, 22),
            bar._flight = Ui.CoinFlight(Art.Get("icons/experience"), attractor)).Also(new LanguageListener(bar.ShowPresent));
    });

    public void Construct(SignalBus signalBus, ExpManager expManager, RunLevels levels)
    {
        (_expManager, _levels) = (expManager, levels);
        signalBus.Subscribe<ExpChangedSignal>(_ => ShowPresent());
        signalBus.Subscribe<ShowLevelUpSignal>(_ => ShowPresent());
        signalBus.Subscribe<ShowExpGainVfxSignal>(
            signal => _flight.PlayAtScreenPos(signal.ScreenPosition, signal.ExpTokenCount, signal.OnComplete));
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    protected override void OnEnabled() => ShowPresent();

    // It stays full until the player is told of the new level.
    private void ShowPresent()
    {
        var need = _expManager.GetRequiredExpForNextLevel();
        UpdateExpBar(_levels.LevelsDue > 0 ? need : _expManager.CurrentExp, need);
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing)
            Object.Active = _expManager.ExpGainEnabled;
    }

    private void UpdateExpBar(int currentExp, int maxExp)
    {
        var ratio = (float)currentExp / maxExp;
        _expText.Text = Percent.Write(100 * currentExp / maxExp); // a full bar brings a perk
        _changeFill.KillTweens();
        _changeFill.FillTo(ratio, ChangeFillSeconds).Delay(ChangeFillDelay);
        _fill.KillTweens();
        _fill.FillTo(ratio, FillSeconds).Delay(FillDelay);
        _icon.Transform.KillTweens();
        _icon.Transform.LocalScale = Vector2.One;
        _icon.Transform.ScaleTo(1.3f, 0.1f).Then(() => _icon.Transform.LocalScale = Vector2.One);
    }
}
