using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A bundle's button in the menu. It wears how much is saved.</summary>
public sealed class BundleMenuButton(InAppPurchaseProductType product) : OfferMenuButton("icons/offer/bundle", offer)
{
    private readonly ValueBadge _value = Ui.ValueBadge(92);
    private ShopBundleOffer _offer;

    protected override IScheduledOffer Offer => _offer;
    protected override float SecondsLeft => _offer.RemainingSeconds;

    public void Construct(ShopBundleOffersSectionManager bundles) => _offer = bundles.Get(product);

    protected override void OnCreated()
    {
        base.OnCreated();
        Button.With(_value.At(top: -34, left: -34));
        _value.Value = _offer.Settings.offerValue;
    }
}
