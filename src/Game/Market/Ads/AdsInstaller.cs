using Pelico.Sdk.Ads.Dummy;

namespace Sproutmere;

/// <summary>Start here: how the game asks for ads, and where they come from.</summary>
public sealed class AdsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<AdScreen>();
        bindings.Single<DummyAdsServiceProvider>();
        bindings.Install(new MediationInstaller());
        bindings.Instance(NoAdsSettings.Read());
        bindings.Single<NoAdsManager>();
        bindings.Single<Advertisement>();
    }
}
