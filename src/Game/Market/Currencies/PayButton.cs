namespace Sproutmere;

/// <summary>
/// Sells something for a currency: <c>button.Offer(price, ResourceInfo.Sink(ResourceSink.Revive, ""), Revive)</c>. An offer is paid
/// once, however often the player presses; whoever sells more offers it again.
/// </summary>
public sealed class PayButton : PriceButton
{
    private Cashier _cashier;
    private CurrencyManager _currencies;
    private SignalBus _signalBus;
    private Currency _price;
    private ResourceInfo _sink;
    private Action _onPaid;

    public bool IsAffordable => _currencies.Has(_price);

    public void Construct(Cashier cashier, CurrencyManager currencies, SignalBus signalBus) =>
        (_cashier, _currencies, _signalBus) = (cashier, currencies, signalBus);

    /// <param name="sink">What the currency goes into, for reports.</param>
    /// <param name="onPaid">Gives the player what was bought.</param>
    public void Offer(Currency price, ResourceInfo sink, Action onPaid)
    {
        (_price, _sink, _onPaid) = (price, sink, onPaid);
        ShowPrice();
    }

    protected override void OnCreated() => Clicked += Pay;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowPrice();
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    private void ShowPrice() => SetPrice(_price.type, _price.amount, IsAffordable);

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (signal.type == _price.type)
            ShowPrice();
    }

    private void Pay()
    {
        if (_onPaid != null && _cashier.TryPay(_price, _sink, PayWithNewGems))
            Invoker.InvokeOnceSafe(ref _onPaid);
    }

    // Whoever buys gems for this has said already that he wants it.
    private void PayWithNewGems()
    {
        if (this.Exists() && IsActive && _cashier.CanPay(_price))
            Pay();
    }
}

partial class Ui
{
    /// <summary>A button that takes its price and goes on, 144 high.</summary>
    public static PayButton PayButton(LocalizationKey word, ButtonColor color = ButtonColor.Green) =>
        PriceButton(new PayButton(), word, color);

    public static PayButton PayButton(Label word, ButtonColor color = ButtonColor.Green) => PriceButton(new PayButton(), word, color);
}
