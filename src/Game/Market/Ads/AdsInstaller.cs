using Pelico.Sdk.Ads.Dummy;

namespace Sproutmere;

/// <summary>Start here: how the game asks for ads, and where they come from.</summary>
public sealed class AdsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        var loop = GameLoop.Current;
        bindings.Single(() => new DummyRewardedAdProvider(loop, DummyAd.Watch<DummyRewardedAd>, AdLoadPrompt.Run));
        bindings.Single(() => new DummyInterstitialAdProvider(loop, DummyAd.Watch<DummyInterstitialAd>, AdLoadPrompt.Run));
        bindings.Instance(NoAdsSettings.Read());
        bindings.Single<NoAdsManager>();
        bindings.Single<Advertisement>();
    }
}
