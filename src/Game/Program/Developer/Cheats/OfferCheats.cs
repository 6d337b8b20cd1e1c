namespace Sproutmere;

/// <summary>Cheats for offers. A trail that is reset begins anew.</summary>
public sealed class OfferCheats(NoAdsManager noAds, IStorage storage, GameLoop loop) : ICheats
{
    public (string Icon, string Name) Title => ("icons/shop", "Offers");

    public void ResetFarmTrail() => Reset(ref storage.Data.shop.farmTrail);

    public void ResetPinballTrail() => Reset(ref storage.Data.shop.pinballTrail);

    public void ResetChainOffers()
    {
        Reset(ref storage.Data.shop.chainOffers);
        Reset(ref storage.Data.shop.chainOffers2);
    }

    public string ShowNoAdsOfferPopup() => noAds.ShowNoAdsPopup(NoAdsOfferType.None, null) ? null : "The player has it already.";

    public void ShowRateUsPopup() => loop.Scene.Popup<RateUsPopup>().Show();

    private static void Reset<T>(ref T trail) where T : TrailSectionStorage, new() => trail = new() { configVersion = trail.configVersion };
}
