namespace Pelico.Sdk.Ads;

/// <summary>A service that has ads of one kind. Bound as a service of the game, it is found by itself.</summary>
public interface IAdProvider
{
    event Action<AdInfo> AdShowFailed;
    event Action<AdInfo> AdHidden;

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
    event Action<AdInfo, AdReward> AdRewardEarned;
}

/// <param name="PlacementName">Where the game showed it.</param>
public sealed record AdInfo(string AdUnitId, string PlacementName = null);

public sealed record AdReward(string Name, int Amount, string AdPlacementName);
