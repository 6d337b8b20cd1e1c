using Pelico.Sdk.Ads;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;

namespace Pelico.Sdk.MediationMax.Amazon;

/// <summary>Gets a bid before an ad is loaded, so that the mediation service can compare it with others.</summary>
public sealed class AmazonAdMonitor(IAmazonSdk amazon, IMaxSdk mediation, PelicoNestManifestConfiguration manifest)
    : IInterstitialAdMonitor, IRewardedAdMonitor, IBannerAdMonitor
{
#if DEBUG
    private const bool IsTest = true;
#else
    private const bool IsTest = false;
#endif

    private readonly Logger _logger = new(nameof(AmazonAdMonitor));
    private readonly HashSet<(AdType, string)> _firstLoadRequested = [];
    private bool _isInitialized;

    public Task Initialize()
    {
        const string Skipped = "Skipping initialization...";
        if (!_isInitialized && TryFind(
            "app_id", out var appId, $"Could not find Amazon App ID in manifest. {Skipped}", $"Amazon App ID is empty. {Skipped}"))
        {
            amazon.Initialize(appId, IsTest);
            _isInitialized = true;
            _logger.LogTrace("Initialized");
        }

        return Task.CompletedTask;
    }

    /// <summary>Each banner gets a new bid.</summary>
    Task IBannerAdMonitor.BeforeAdLoadAsync(string adUnitId, BannerStyle _) =>
        Bid(mediation.BannerAds, adUnitId, "banner_ad_unit_id", "Banner", width: 320, height: 50, isVideo: false);

    Task IInterstitialAdMonitor.BeforeAdLoadAsync(string adUnitId) => BidOnce(
        AdType.Interstitial, mediation.InterstitialAds, adUnitId, "interstitial_ad_unit_id", "Interstitial");

    Task IRewardedAdMonitor.BeforeAdLoadAsync(string adUnitId) => BidOnce(
        AdType.RewardedVideo, mediation.RewardedAds, adUnitId, "rewarded_video_ad_unit_id", "Rewarded Video");

    private async Task BidOnce(AdType type, IMaxAds ads, string adUnitId, string key, string kind)
    {
        if (_isInitialized && _firstLoadRequested.Add((type, adUnitId)))
            await Bid(ads, adUnitId, key, kind, width: 320, height: 480, isVideo: true);
    }

    private async Task Bid(IMaxAds ads, string adUnitId, string key, string kind, int width, int height, bool isVideo)
    {
        var name = kind.ToLowerInvariant();
        if (!TryFind(
            key, out var slotId, $"Cannot find {name} ad unit id in manifest. Skipping load...",
            $"Amazon {kind} Ad Unit ID is empty. Skipping load..."))
            return;

        _logger.LogTrace($"Loading {name} {adUnitId}...");
        _logger.LogTrace($"Executing AdRequest: {(isVideo ? "video" : "banner")}");
        var bid = await amazon.LoadAd(slotId, width, height, isVideo);
        if (bid.AdError != null)
        {
            _logger.LogTrace($"Ad load error: {bid.AdError}");
            ads.SetLocalExtraParameter(adUnitId, "amazon_ad_error", bid.AdError);
        }
        else
        {
            _logger.LogTrace("Ad load succeed");
            ads.SetLocalExtraParameter(adUnitId, "amazon_ad_response", bid.AdResponse);
        }
    }

    private bool TryFind(string key, out string value, string missing, string empty)
    {
        if (!manifest.TryGetString(out value, "applovin_amazon", $"s_{manifest.Platform}_{key}"))
            _logger.LogTrace(missing);
        else if (value.Length == 0)
            _logger.LogWarning(empty);
        return value.Length > 0;
    }
}
