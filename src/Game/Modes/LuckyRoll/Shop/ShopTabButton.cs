namespace Sproutmere.LuckyRoll;

/// <summary>Marks the tab of the token shop as soon as new tokens suffice for something, until the player has looked.</summary>
public sealed class ShopTabButton : Component
{
    private readonly Badge _notification = Ui.Badge().At(top: 12, right: 108);
    private ShopManager _shop;

    public void Construct(ShopManager shop, SignalBus signalBus)
    {
        _shop = shop;
        signalBus.Subscribe<LuckyRollWeekStartedSignal>(_ => Refresh());
        signalBus.Subscribe<CurrencyChangedSignal>(signal =>
        {
            if (signal.type == CurrencyType.BoardToken)
                Refresh();
        });
    }

    protected override void OnCreated()
    {
        Object.With(_notification);
        Object.FindAbove<TabsUI>().OnTabChange += _ =>
        {
            if (Object.Get<TabButtonUI>().IsSelected)
                _notification.IsOn = false;
        };
    }

    protected override void OnStarted() => Refresh();

    private void Refresh() => _notification.IsOn = !Object.Get<TabButtonUI>().IsSelected && _shop.HasPurchasableItem();
}
