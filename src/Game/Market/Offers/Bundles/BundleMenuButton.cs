using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A bundle's button in the menu. It wears how much is saved.</summary>
public sealed class BundleMenuButton(ShopBundleOffersSectionItemType type) : OfferMenuButton("icons/offer/bundle", offer)
{
    private ShopBundleOffersSectionManager _bundles;

    protected override bool IsOffered => _bundles.AreInMenu() && base.IsOffered;

    public void Construct(ShopBundleOffersSectionManager bundles)
    {
        _bundles = bundles;
        var (bundle, value) = (bundles.Get(type), Ui.ValueBadge(92));
        Offer = bundle;
        value.Value = bundle.Settings.offerValue;
        Button.With(value.At(top: -34, left: -34));
    }
}
