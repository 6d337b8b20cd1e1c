namespace Sproutmere;

/// <summary>An offer shows itself.</summary>
public readonly record struct OfferPopupShownSignal(OfferKeyReference Offer);

/// <summary>A battle lets a bundle show itself as soon as the menu has time for it.</summary>
public readonly record struct ShopBundleOfferTriggeredSignal(ShopBundleOffersSectionItemType Type);
