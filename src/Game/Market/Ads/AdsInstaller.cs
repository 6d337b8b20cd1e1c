using Pelico.Sdk.Ads.Dummy;

namespace Sproutmere;

/// <summary>Start here: how the game asks for ads, and where they come from.</summary>
public sealed class AdsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        var loop = GameLoop.Current;
        bindings.Single(() => new DummyRewardedAdProvider(loop, ad => DummyAd.Watch<DummyRewardedAd>(DummyRewardedAd.Template, ad), AdLoadPrompt.Run));
        bindings.Single(() => new DummyInterstitialAdProvider(loop, ad => DummyAd.Watch<DummyInterstitialAd>(DummyInterstitialAd.Template, ad), AdLoadPrompt.Run));
        bindings.Instance(NoAdsSettings.Read());
        bindings.Single<NoAdsManager>();
        bindings.Single<Advertisement>();
    }
}
