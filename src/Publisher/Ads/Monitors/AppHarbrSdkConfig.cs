using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.AppHarbrMax;

/// <summary>Which ads are examined before players see them.</summary>
[Config("appharbr-sdk-config")]
public sealed class AppHarbrSdkConfig
{
    public bool Enabled;
    public string AndroidApiKey = "";
    public string IosApiKey = "";
    public bool IsDebug;
    public bool MonitorRewardedAds = true;
    public bool MonitorInterstitialAds = true;
    public bool MonitorBannerAds = true;
}
