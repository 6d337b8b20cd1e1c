using Sproutmere.Engine;

namespace Pelico.Sdk.MediationMax;

/// <summary>The mediation service: it asks many networks for an ad and takes the one that pays most.</summary>
public interface IMaxSdk
{
    event Action? OnSdkInitializedEvent;

    IMaxFullScreenAds InterstitialAds { get; }
    IMaxFullScreenAds RewardedAds { get; }
    IMaxBannerAds BannerAds { get; }

    void SetExtraParameter(string key, string value);

    void SetUserId(string userId);

    void SetHasUserConsent(bool hasUserConsent);

    void InitializeSdk(IReadOnlyList<string> adUnitIds);
}

/// <summary>The service's ads of one kind. Events come with the ad unit that they are about.</summary>
public interface IMaxAds
{
    event Action<string, MaxAdInfo>? OnAdLoadedEvent;
    event Action<string, MaxErrorInfo?>? OnAdLoadFailedEvent;
    event Action<string, MaxAdInfo>? OnAdClickedEvent;

    void SetExtraParameter(string adUnitId, string key, string value);

    /// <summary>For something that stays on this device.</summary>
    void SetLocalExtraParameter(string adUnitId, string key, object? value);
}

public interface IMaxFullScreenAds : IMaxAds
{
    event Action<string, MaxAdInfo>? OnAdDisplayedEvent;
    event Action<string, MaxErrorInfo, MaxAdInfo>? OnAdDisplayFailedEvent;
    event Action<string, MaxAdInfo>? OnAdHiddenEvent;
    event Action<string, MaxAdInfo>? OnAdRevenuePaidEvent;

    /// <summary>Only of rewarded ads.</summary>
    event Action<string, MaxReward, MaxAdInfo>? OnAdReceivedRewardEvent;

    void Load(string adUnitId);

    bool IsReady(string adUnitId);

    void Show(string adUnitId, string placement, string customData);
}

public interface IMaxBannerAds : IMaxAds
{
    /// <summary>Pixels that make one unit of <see cref="GetLayout"/>.</summary>
    float ScreenDensity { get; }

    /// <summary>Pixels.</summary>
    int ScreenHeight { get; }

    void Create(string adUnitId, MaxAdViewPosition position);

    void Show(string adUnitId);

    void Hide(string adUnitId);

    void Destroy(string adUnitId);

    void SetBackgroundColor(string adUnitId, Color color);

    void UpdatePosition(string adUnitId, MaxAdViewPosition position);

    void SetPlacement(string adUnitId, string placement);

    void SetCustomData(string adUnitId, string customData);

    /// <summary>From the upper left corner of the screen, y down.</summary>
    Box GetLayout(string adUnitId);
}

public enum MaxAdViewPosition
{
    TopCenter = 1,
    BottomCenter = 7,
}

/// <param name="Revenue">Dollars; -1 when the network doesn't tell.</param>
public sealed record MaxAdInfo(
    string AdUnitIdentifier, string NetworkName, string? Placement, double Revenue, string RevenuePrecision,
    MaxWaterfallInfo? WaterfallInfo);

public sealed record MaxErrorInfo(long Code, string? Message, MaxWaterfallInfo? WaterfallInfo);

public sealed record MaxReward(string Label, int Amount);

/// <summary>Which networks were asked for an ad, in this order.</summary>
public sealed record MaxWaterfallInfo(
    string? Name, string? TestName, long LatencyMillis, IReadOnlyList<MaxNetworkResponse>? NetworkResponses);

public sealed record MaxNetworkResponse(string? NetworkName, string? AdLoadState, long LatencyMillis, string? Error);
