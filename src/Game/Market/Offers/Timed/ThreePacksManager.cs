namespace Sproutmere;

/// <summary>Sells three packs, one by one or all together.</summary>
public abstract class ThreePacksManager(ThreePacksSettings settings, ResourceFrom source, OfferServices services)
    : TimedOffer(settings, source, services)
{
    public const int PackCount = 3;

    public IReadOnlyList<ThreePacksData> Packs => settings.packs;

    /// <summary>Empty if they are only sold one by one.</summary>
    public string PriceTextOfAll => GetPriceText(settings.allProduct);

    public void Buy(ThreePacksData pack, Func<Task> celebrate) => Sell(pack.product, pack.rewards, pack.type, celebrate);

    public void BuyAll(Func<Task> celebrate) =>
        Sell(settings.allProduct, [.. Packs.SelectMany(pack => pack.rewards)], "All", celebrate);
}

public sealed class MiniMidiMaxiManager(TimedOffersSettings settings, OfferServices services)
    : ThreePacksManager(settings.MiniMidiMaxi, ResourceFrom.MiniMidiMaxi, services)
{
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.MiniMidiMaxi);
    protected override LimitedOfferStorage Saved => Services.Storage.Data.shop.miniMidiMaxi;

    public override void ShowPopup() => Services.Loop.Scene.Popup<MiniMidiMaxiPopup>().Show();
}

public sealed class OneOrAllManager(TimedOffersSettings settings, OfferServices services)
    : ThreePacksManager(settings.OneOrAll, ResourceFrom.OneOrAll, services)
{
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.OneOrAll);
    protected override LimitedOfferStorage Saved => Services.Storage.Data.shop.oneOrAll;

    public override void ShowPopup() => Services.Loop.Scene.Popup<OneOrAllPopup>().Show();
}
