namespace Sproutmere;

/// <summary>Has all bundles, in the order of the shop.</summary>
public sealed class ShopBundleOffersSectionManager(
    ShopBundleOffersSectionSettings settings, ChapterManager chapterManager, SoldierManager heroes, RewardManager rewardManager,
    PurchaseService store, IStorage storage, SignalBus signalBus, GameLoop loop) : IInitializable, ITickable
{
    public IReadOnlyList<ShopBundleOffer> Offers { get; } =
    [
        .. settings.settings.Select(bundle =>
            new ShopBundleOffer(bundle, chapterManager, heroes, rewardManager, store, storage, signalBus, loop)),
    ];

    public void Initialize() => Tick();

    public void Tick()
    {
        foreach (var offer in Offers)
            offer.Update();
    }

    public ShopBundleOffer Get(InAppPurchaseProductType product) => Offers.First(offer => offer.Settings.product == product);
}
