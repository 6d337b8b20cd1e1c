namespace Sproutmere;

/// <summary>
/// What is offered for a while. Whatever of it implements <see cref="IScheduledOffer"/> can show itself when offers.json says so.
/// </summary>
public sealed class OffersInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<OfferServices>();
        bindings.Instance(FailOfferSettings.Read());
        bindings.Single<FailOfferController>();
        bindings.Instance(ShopBundleOffersSectionSettings.Read());
        bindings.Single<ShopBundleOffersSectionManager>();
        bindings.Instance(ShopChainOffersSettings.Read());
        bindings.Single<ShopChainOffersSectionManagerV1>();
        bindings.Single<ShopChainOffersSectionManagerV2>();
        bindings.Instance(TimedOffersSettings.Read());
        bindings.Single<HeroCardOffersManager>();
        bindings.Single<MiniMidiMaxiManager>();
        bindings.Single<OneOrAllManager>();
        bindings.Instance(OfferManagerSettings.Read());
        bindings.Single<OfferManager>();
    }
}
