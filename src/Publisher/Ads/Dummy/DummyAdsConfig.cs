using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>How long the stand-in for an ad service takes to load an ad.</summary>
[Config("dummy_ads")]
public sealed class DummyAdsConfig
{
    public float InterstitialLoadDurationInSeconds = 2;
    public float RewardedLoadDurationInSeconds = 3;

    internal static DummyAdsConfig Current => Config.GetHandle<DummyAdsConfig>().Config ?? new();
}
