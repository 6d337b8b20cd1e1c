using Pelico.Sdk.MediationMax.Amazon;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Bids for ads without leaving this computer.</summary>
public sealed class LocalBidder(GameLoop loop) : IAmazonSdk
{
    private const double SecondsToBid = 0.2;

    private bool _isInitialized;

    public void Initialize(string appId, bool isTest) => _isInitialized = true;

    public async Task<AmazonBid> LoadAd(string slotId, int width, int height, bool isVideo)
    {
        await loop.Waits.UnscaledSeconds(SecondsToBid);
        return _isInitialized ? new(LocalAdNetwork.Settings.Bid) : new(null, "Nobody has said for which game.");
    }
}
