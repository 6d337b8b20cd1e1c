namespace Sproutmere;

/// <summary>The button of an offer that stands in the menu only while it is its turn.</summary>
public abstract class OfferMenuButton(string icon, LocalizationKey name) : MenuButton(icon, name)
{
    private OfferManager _offerManager;

    /// <summary>To be set when the button is constructed.</summary>
    protected IScheduledOffer Offer { get; set; }

    protected override bool IsOffered => _offerManager.CanShowMenuOffer(Offer.Key);
    protected override bool HasNews => Offer.HasGift;
    protected override float SecondsLeft => Offer.RemainingSeconds;

    public void ConstructOffers(OfferManager offerManager) => _offerManager = offerManager;

    protected override void Open() => Offer.ShowPopup();
}
