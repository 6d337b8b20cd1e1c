namespace TobHelper;

/// <summary>Shows the player's balance of a currency and follows every change. Coins fly to its icon.</summary>
public sealed class CurrencyLabel : Component
{
    private const float CountSeconds = 1;
    private const float PulseSeconds = 0.1f;

    internal CurrencyType Type;
    internal Image Icon;
    internal Label ValueText;

    private SignalBus _signalBus;
    private CurrencyManager _currencyManager;
    private Tween _countTween;
    private float _currentDisplayValue;

    public CurrencyType CurrencyType => Type;

    /// <summary>Where coins of this currency fly.</summary>
    public Attractor Attractor => Icon.Object.Get<Attractor>();

    public void Construct(SignalBus signalBus, CurrencyManager currencyManager) =>
        (_signalBus, _currencyManager) = (signalBus, currencyManager);

    /// <summary>The counter of a currency that is visible now, or null.</summary>
    public static CurrencyLabel Find(Scene scene, CurrencyType type) => scene.Objects.SelectMany(thing => thing.FindAll<CurrencyLabel>())
        .FirstOrDefault(label => label.IsActive && label.Type == type);

    /// <summary>Draws attention to a currency that the player lacks.</summary>
    public void Highlight() => Pulse(1.4f, 4);

    /// <summary>Shows an amount that is not the balance, counting to it or at once.</summary>
    public void SetValue(float total, bool immediate)
    {
        _countTween?.Kill();
        if (immediate)
            Show(total);
        else
            CountTo(total);
    }

    /// <summary>Other languages write other commas.</summary>
    internal void ShowAgain() => Show(_currentDisplayValue);

    protected override void OnEnabled()
    {
        Show(_currencyManager.Get(Type));
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _countTween?.Kill();
        StopPulse();
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (signal.type == Type)
            CountTo(signal.total);
    }

    private void CountTo(float total)
    {
        _countTween?.Kill();
        if (_currencyManager.IsUnlimited(Type) || total == _currentDisplayValue)
        {
            Show(total);
            return;
        }

        Pulse(1.3f, (int)(CountSeconds / PulseSeconds));
        var end = Write(total);
        _countTween = this.Animate(_currentDisplayValue, total, CountSeconds, value =>
        {
            // 13K is shorter than 12.9K and 13.1K: in passing, it would make the counters beside this one hop.
            if (Write(value) is not [_, _, 'K' or 'M'] text || text == end)
                Show(value);
        }).Ease(Ease.OutCubic).Unscaled();
    }

    private void Show(float value)
    {
        _currentDisplayValue = value;
        ValueText.Text = Write(value);
    }

    private string Write(float value)
    {
        var amount = MathF.Round(value);
        return _currencyManager.IsUnlimited(Type) ? "∞"
            : Type is CurrencyType.SkipIts or CurrencyType.ArtifactKey ? $"{amount:F0}"
            : GameUtilities.ChangeMoneyFormat(amount);
    }

    private void Pulse(float scale, int steps)
    {
        StopPulse();
        Icon.Transform.ScaleTo(scale, PulseSeconds).Loops(steps, LoopType.Yoyo).Unscaled().Then(StopPulse);
    }

    private void StopPulse()
    {
        Icon.Transform.KillTweens();
        Icon.Transform.LocalScale = Vector2.One;
    }
}
