using Pelico.Sdk.Configuration;

namespace Pelico.Sdk.Ads;

/// <summary>Where ads come from.</summary>
[Config("sdk-ads-ad-provider-selection")]
public sealed class AdProviderSelectionConfig
{
    public AdSource Source = AdSource.Simulated;
}

public enum AdSource
{
    /// <summary>The game shows stand-ins of its own.</summary>
    Simulated,

    /// <summary>A service that asks many networks for an ad.</summary>
    Mediation,
}

/// <summary>What ads may do to the game.</summary>
[Config("sdk-ad-policies")]
public sealed class AdPolicyConfig
{
    /// <summary>The game starts without ads if they take longer. They become available later.</summary>
    public float LongestStartInSeconds = 10;
    public float SecondsBetweenFailedLoads = 30;

    /// <summary>After these without an ad on the screen and without a word about it, the game goes on.</summary>
    public float LongestSilenceInSeconds = 5;

    /// <summary>Afterwards there are no more ads for so long, or the player would wait after every level.</summary>
    public float SecondsOfRestAfterSilence = 900;
}

/// <summary>The ads that can be asked for, the best first.</summary>
public abstract class WaterfallConfig
{
    public List<AdPlacementConfig> Ads = [];
}

public sealed class AdPlacementConfig
{
    /// <summary>By which name the service knows it.</summary>
    public string AdUnitId = "";
}

[Config("sdk-ads-interstitial-waterfall")]
public sealed class InterstitialWaterfallConfig : WaterfallConfig;

[Config("sdk-ads-rewarded-waterfall")]
public sealed class RewardedWaterfallConfig : WaterfallConfig;

[Config("sdk-ads-banner-waterfall")]
public sealed class BannerWaterfallConfig : WaterfallConfig;
