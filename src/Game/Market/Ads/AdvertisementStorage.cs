namespace TobHelper;

public sealed class AdvertisementStorage
{
    /// <summary>No more ads between levels.</summary>
    public bool isNoAdsPurchased;
    public bool hasMadeInAppPurchase;
    public bool hasShownAdNoticePopup;
    public bool hasShownNoAdsPopup;
    public int shownInterstitialCount;

    /// <summary>The number of ads shown before the popup that offers a game without ads last appeared by itself; 0 for never.</summary>
    public int lastNoAdsPopupShownAtInterstitialCount;
}

partial class Data
{
    public AdvertisementStorage advertisement = new();
}
