namespace Sproutmere;

/// <summary>Has all bundles, in the order of the shop.</summary>
public sealed class ShopBundleOffersSectionManager(
    ShopBundleOffersSectionSettings settings, SoldierManager heroes, OfferServices services) : IInitializable, ITickable
{
    public IReadOnlyList<ShopBundleOffer> Offers { get; } =
        [.. settings.settings.Select(bundle => new ShopBundleOffer(bundle, heroes, services))];

    /// <summary>What the shop shows.</summary>
    public IEnumerable<ShopBundleOffer> GetActiveBundles() =>
        Offers.Where(offer => offer.IsAvailable || offer.IsLocked && !settings.hideLockedOffers);

    public bool AreInMenu() => services.Chapters.EndlessLevelIndex >= settings.startLevel.Value;

    public void Initialize() => Tick();

    public void Tick()
    {
        if (!services.Loop.Clock.IsNewSecond)
            return;

        foreach (var offer in Offers)
            offer.Update();
    }

    public ShopBundleOffer Get(ShopBundleOffersSectionItemType type) => Offers.First(offer => offer.Settings.type == type);
}
