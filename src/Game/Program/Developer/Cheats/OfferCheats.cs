namespace Sproutmere;

/// <summary>Cheats for offers. A trail that is reset begins anew.</summary>
public sealed class OfferCheats(
    FarmTrailManager farmTrail, PinballTrailManager pinballTrail, ShopChainOffersSectionManagerV1 firstChain,
    ShopChainOffersSectionManagerV2 secondChain, NoAdsManager noAds, RateUsManager rateUs) : ICheats
{
    public (string Icon, string Name) Title => ("icons/shop", "Offers");

    public void ResetFarmTrail() => farmTrail.ResetAllDebug();

    public void ResetPinballTrail() => pinballTrail.ResetAllDebug();

    public void ResetChainOffersV1() => firstChain.ResetAllDebug();

    public void ResetChainOffersV2() => secondChain.ResetAllDebug();

    public void ResetAllChainOffers()
    {
        ResetChainOffersV1();
        ResetChainOffersV2();
    }

    public string ShowNoAdsOfferPopup() => noAds.ShowNoAdsPopup(NoAdsOfferType.None, null) ? null : "The player has it already.";

    public string ShowRateUsPopup() => rateUs.ShowManual() ? null : "The player has given five stars already.";
}
