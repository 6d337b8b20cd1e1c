using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>How the stand-in for an ad service loads its ads.</summary>
[Config("sdk-ads-dummy")]
public sealed class DummyAdsConfig
{
    /// <summary>Testers decide how each loading ends.</summary>
    public bool ShowAdPrompts;
    public float BannerLoadDurationInSeconds = 2;
    public float InterstitialLoadDurationInSeconds = 2;
    public float RewardedLoadDurationInSeconds = 3;
}
