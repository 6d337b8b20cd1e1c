using Pelico.Sdk.Ads.Local;
using Pelico.Sdk.AppHarbrMax;
using Pelico.Sdk.MediationMax;
using Pelico.Sdk.MediationMax.Amazon;
using PelicoGames.PelicoNest;

namespace Sproutmere;

/// <summary>The mediation service, those who watch over its ads, and what plays them on this computer.</summary>
public sealed class MediationInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<ApplicationEvents>();
        bindings.Single<GameClock>();
        bindings.Single<PelicoSdkAnalytics>();
        bindings.Single<LocalAdNetwork>();
        bindings.Single<LocalBidder>();
        bindings.Single<LocalAdExaminer>();

        // Asked in this order.
        bindings.Single<PreInitializationAdMonitor>();
        bindings.Single<AmazonAdMonitor>();
        bindings.Single<AppHarbrInitializer>();
        bindings.Single<AppHarbrInterstitialAdMonitor>();
        bindings.Single<AppHarbrRewardedAdMonitor>();
        bindings.Single<AppHarbrBannerAdMonitor>();
        bindings.Single<MaxServiceProvider>();
    }
}
