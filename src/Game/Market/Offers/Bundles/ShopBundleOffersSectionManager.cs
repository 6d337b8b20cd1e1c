namespace Sproutmere;

/// <summary>Has all bundles, in the order of the shop.</summary>
public sealed class ShopBundleOffersSectionManager(
    ShopBundleOffersSectionSettings settings, SoldierManager heroes, OfferServices services) : IInitializable, ITickable
{
    public IReadOnlyList<ShopBundleOffer> Offers { get; } =
        [.. settings.settings.Select(bundle => new ShopBundleOffer(bundle, heroes, services))];

    public void Initialize() => Tick();

    public void Tick()
    {
        if (!services.Loop.Clock.IsNewSecond)
            return;

        foreach (var offer in Offers)
            offer.Update();
    }

    public ShopBundleOffer Get(InAppPurchaseProductType product) => Offers.First(offer => offer.Settings.product == product);
}
