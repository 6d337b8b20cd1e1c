namespace TobHelper;

public sealed class AdvertisementStorage
{
    /// <summary>No more ads between levels.</summary>
    public bool isNoAdsPurchased;
    public bool hasMadeInAppPurchase;
    public bool hasShownAdNoticePopup;
    public bool hasShownNoAdsPopup;
    public int shownInterstitialCount;

    /// <summary>How many ads had been shown when the popup that sells a game without them came up by itself; 0 for never.</summary>
    public int lastNoAdsPopupShownAtInterstitialCount;
}

partial class Data
{
    public AdvertisementStorage advertisement = new();
}
