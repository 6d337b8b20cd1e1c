namespace Sproutmere.Pinball;

/// <summary>Chooses how many balls a launch costs.</summary>
public sealed class DoubleXToggleButtonUI : Component, ISceneService
{
    private readonly Image _buttonImage = Ui.Image("pinball/multiplier");
    private readonly Label _multiplierText = Ui.Label("", 68);
    private readonly BaseButton _button = new();
    private SignalBus _signalBus;
    private BallManager _balls;
    private PinballSettings _settings;
    private LauncherStateType _lastLauncherState = LauncherStateType.OutOfBallsGray;

    /// <summary>For lessons.</summary>
    public BaseButton Button => _button;

    public static DoubleXToggleButtonUI Template() => Ui.View<DoubleXToggleButtonUI>(view => Ui.Area(
        Ui.Image("pinball/multiplier-base"),
        view._buttonImage.With(view._multiplierText.CentreAt(128, 82)).Also(view._button)).Size(257, 202));

    public void Construct(SignalBus signalBus, BallManager balls, PinballSettings settings) =>
        (_signalBus, _balls, _settings) = (signalBus, balls, settings);

    protected override void OnCreated()
    {
        _button.Clicked += Choose;
        _signalBus.Subscribe<MultiplierChangedSignal>(_ => Refresh());
        _signalBus.Subscribe<BallCountChangedSignal>(_ => Refresh());
        _signalBus.Subscribe<LauncherStateChangedSignal>(signal =>
        {
            _lastLauncherState = signal.StateType;
            Refresh();
        });
    }

    private void Choose()
    {
        if (_balls.HasOtherMultiplier)
            _balls.ChooseNextMultiplier();
        else if (_settings.multiplierSettings.ElementAtOrDefault(1) is { } next)
            Toast.Show(LocalizationService.Get(LocalizationKey.multiplier_locked, next.multiplier, Math.Max(next.maxBall, next.multiplier)));
    }

    private void Refresh()
    {
        var chosen = _settings.GetMultiplierSetting(_balls.CurrentMultiplier);
        var isReady = _lastLauncherState == LauncherStateType.Ready;
        _button.Interactable = isReady;
        _multiplierText.Text = $"x{chosen.multiplier}";
        _buttonImage.Tint = chosen.color;
        _buttonImage.Grey = isReady ? 0 : 1;
    }
}
