using Pelico.Sdk.Ads;

namespace Pelico.Sdk.AppHarbrMax;

/// <summary>Examines ads for what should not be shown to players. Events come with the ad unit that they are about.</summary>
public interface IAppHarbrSdk
{
    event Action<string>? OnAdAnalyzedEvent;
    event Action<string>? OnAdBlockedEvent;

    /// <summary>Gives the error if it fails.</summary>
    Task<string?> Initialize(string apiKey, bool isDebug);

    /// <param name="position">Of a banner: "TopCenter" or "BottomCenter".</param>
    void Watch(AdType type, string adUnitId, string? position = null);

    void UnwatchBanner(string adUnitId);

    AppHarbrAdState GetState(AdType type, string adUnitId);
}

public enum AppHarbrAdState
{
    Unknown = 0,
    Verified = 1,
    Blocked = 2,
    Reported = 3,
}
