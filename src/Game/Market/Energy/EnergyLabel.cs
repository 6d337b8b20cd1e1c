namespace Sproutmere;

/// <summary>
/// Shows how much energy there is and when more comes, and leads to refills, which then fly to it. A tap says what this kind is for.
/// </summary>
public sealed class EnergyLabel : Component
{
    private const float CountSeconds = 1;
    private const float PulseSeconds = 0.1f;

    internal EnergyType Type;
    internal GameMode Mode;
    internal Image Icon;
    internal Image Fill; // behind the number; null for the campaign's energy
    internal Label ValueText;
    internal BaseButton ShopButton;
    internal RemainingTimeLabel NextText;
    internal CoinParticleController Flight;

    private BaseEnergyManager _energyManager;
    private SignalBus _signalBus;
    private Tween _countTween;
    private int _currentDisplayValue;

    public void Construct(MainEnergyManager mainEnergyManager, GameModesEnergyManager gameModesEnergyManager, SignalBus signalBus)
    {
        _energyManager = Type == EnergyType.Main ? mainEnergyManager : gameModesEnergyManager;
        _signalBus = signalBus;
    }

    protected override void OnCreated()
    {
        ShopButton.Clicked += Type == EnergyType.Main
            ? () => Scene.Popup<MainEnergyPopup>().Show()
            : () => Scene.Popup<GameModesEnergyPopup>().Show(Mode);
        NextText.OnFinish += _ => Refresh();
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<IEnergyChangedSignal>(OnEnergyChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<IEnergyChangedSignal>(OnEnergyChanged);
        _countTween?.Kill();
    }

    internal string Describe()
    {
        var minutes = MathF.Round(_energyManager.GainSeconds / 60);
        return $"{LocalizationService.Get(Type.Info)}\n{LocalizationService.Get(LocalizationKey.energy_growth_info, minutes)}";
    }

    private void Refresh()
    {
        Show(_energyManager.GetCurrentEnergy());
        ShowNext();
    }

    private void OnEnergyChanged(IEnergyChangedSignal signal)
    {
        if (signal.type != Type)
            return;

        ShowNext();
        if (signal.immediate)
            Show(signal.total);
        else if (signal.resourceInfo.from is ResourceFrom.EnergyPopup or ResourceFrom.RewardedVideoAd)
            Flight.PlayAtScreenPos(Screen.Box.Centre, signal.value, () => CountTo(_energyManager.GetCurrentEnergy())); // some may be spent by then
        else
            CountTo(signal.total);
    }

    private void CountTo(int total)
    {
        _countTween?.Kill();
        Icon.Transform.KillTweens();
        Icon.Transform.LocalScale = Vector2.One;
        Icon.Transform.ScaleTo(1.3f, PulseSeconds).Loops((int)(CountSeconds / PulseSeconds), LoopType.Yoyo).Unscaled();
        _countTween = this.Count(_currentDisplayValue, total, CountSeconds, Show).Ease(Ease.OutCubic).Unscaled();
    }

    private void Show(int value)
    {
        _currentDisplayValue = value;
        var cap = _energyManager.GetEnergyCap();
        ValueText.Text = $"{value}/{cap}";
        ValueText.Style = ValueText.Style with { Size = value < 1000 ? 36 : 29 }; // or it would cover the counter beside it
        Fill?.Amount = value / (float)cap;
    }

    private void ShowNext()
    {
        NextText.Object.Active = _energyManager.IsTimerActive();
        if (!NextText.Object.Active)
            return;

        NextText.SetDuration(_energyManager.GainSeconds);
        NextText.SetRemainingTimeFetcher(_energyManager.GetRemainingTimeInterval);
    }
}

partial class Ui
{
    /// <summary>The counter of energy, 64 high, and below it the time until the next. A plus leads to refills.</summary>
    /// <param name="mode">The side mode on whose page it stands, if it is one's own.</param>
    public static EnergyLabel EnergyLabel(EnergyType type, GameMode mode = GameMode.None) => View<EnergyLabel>(label =>
    {
        var icon = type == EnergyType.Main ? "icons/energy" : "icons/energy-mode";
        (label.Type, label.Mode) = (type, mode);
        label.Icon = Image(icon).Also(new Attractor());
        label.ValueText = Label("", 36);
        label.ShopButton = PlusButton();
        label.NextText = RingCountdown(38);
        label.Flight = CoinFlight(Art.Get(icon), label.Icon.Object.Get<Attractor>());
        var counter = Counter(type, label.Icon, label.ValueText, label.ShopButton)
            .With(label.NextText.Object.At(top: 70, left: 78).Free(), label.Flight.Object.Free())
            .Also(new NameTag { Words = () => (LocalizationService.Get(type.Title), label.Describe()) });
        if (type == EnergyType.GameMode)
        {
            counter.With(label.Fill = Image("ui/progress-gold", FillFrom.Left).At(left: 36, top: 9, right: 9, bottom: 9).Free());
            label.Fill.Object.MoveToBack();
        }

        return counter;
    });
}
