using Pelico.Sdk.Ads;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Pelico.Sdk.MediationMax;

/// <summary>Start here: the ads of the mediation service, and who watches over them.</summary>
public sealed class MaxServiceProvider : IAdServiceProvider
{
    public MaxServiceProvider(
        IMaxSdk sdk, PelicoSdkAnalytics analytics, PrivacyService privacy, GameClock clock, Preferences preferences,
        IEnumerable<IInterstitialAdMonitor> interstitialMonitors, IEnumerable<IRewardedAdMonitor> rewardedMonitors,
        IEnumerable<IBannerAdMonitor> bannerMonitors)
    {
        var logger = new Logger("Pelico.Sdk.MediationMax");
        var initializer = new MaxInitializer(sdk, analytics, privacy);
        InterstitialAds = new ApplovinMaxInterstitialAdProvider(
            sdk.InterstitialAds, initializer, Reports(AdType.Interstitial), interstitialMonitors, logger);
        RewardedAds = new ApplovinMaxRewardedAdProvider(
            sdk.RewardedAds, initializer, Reports(AdType.RewardedVideo), rewardedMonitors, logger);
        BannerAds = new ApplovinMaxBannerAdProvider(
            sdk.BannerAds, initializer, Reports(AdType.Banner), bannerMonitors, logger);

        AdAnalytics Reports(AdType type) => new(analytics, clock, preferences, type);
    }

    public AdSource Source => AdSource.Mediation;
    public IRewardedAdProvider RewardedAds { get; }
    public IInterstitialAdProvider InterstitialAds { get; }
    public IBannerAdProvider BannerAds { get; }
}
