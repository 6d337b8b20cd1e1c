using PelicoGames.PelicoNest;

namespace Pelico.Sdk.Ads;

/// <summary>A service that has ads of all kinds. Which one the game uses says <see cref="AdProviderSelectionConfig"/>.</summary>
public interface IAdServiceProvider
{
    AdSource Source { get; }
    IRewardedAdProvider RewardedAds { get; }
    IInterstitialAdProvider InterstitialAds { get; }
    IBannerAdProvider BannerAds { get; }
}

/// <summary>Has ads of one kind, which cover the game while they are shown.</summary>
public interface IAdProvider
{
    event Action<AdInfo>? AdShown;
    event Action<AdInfo>? AdShowFailed;
    event Action<AdInfo>? AdHidden;
    event Action<AdRevenueData>? AdRevenuePaid;

    Task InitializeAsync();

    /// <summary>Tells whether an ad is ready now.</summary>
    Task<bool> LoadAdAsync(string adUnitId);

    bool CanShowAd(string adUnitId);

    /// <summary>Ends with one of the events.</summary>
    void ShowAd(string adUnitId, string placementName);
}

/// <summary>Ads between two levels.</summary>
public interface IInterstitialAdProvider : IAdProvider;

/// <summary>Ads that the player watches for something.</summary>
public interface IRewardedAdProvider : IAdProvider
{
    event Action<AdInfo, AdReward>? AdRewardEarned;
}

/// <param name="PlacementName">Where the game showed it.</param>
public sealed record AdInfo(string AdUnitId, string? PlacementName = null);

public sealed record AdReward(string Name, int Amount, string? AdPlacementName);

public enum AdType
{
    RewardedVideo = 2,
    Interstitial = 4,
    Banner = 6,
}

public enum AdOutcome
{
    /// <summary>There was no ad to be seen.</summary>
    Failed,

    /// <summary>The player closed it. Of a rewarded ad, too early.</summary>
    Hidden,
    Rewarded,
}
