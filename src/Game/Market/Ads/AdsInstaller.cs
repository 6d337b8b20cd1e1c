using Pelico.Sdk.Ads.Dummy;

namespace Sproutmere;

/// <summary>Start here: how the game asks for ads, and where they come from.</summary>
public sealed class AdsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        var loop = GameLoop.Current;
        bindings.Single(_ => new DummyRewardedAdProvider(loop, () => DummyAd.Watch<DummyRewardedAd>(DummyRewardedAd.Template)));
        bindings.Single(_ => new DummyInterstitialAdProvider(loop, () => DummyAd.Watch<DummyInterstitialAd>(DummyInterstitialAd.Template)));
        bindings.Instance(NoAdsSettings.Read());
        bindings.Single<NoAdsManager>();
        bindings.Single<Advertisement>();
    }
}
