using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>Has strips at the edge of the screen. They are loaded hidden.</summary>
public interface IBannerAdProvider
{
    event Action<AdInfo>? AdClicked;

    Task InitializeAsync();

    Task<bool> LoadAdAsync(string adUnitId, string placementName, BannerStyle style);

    bool CanShowAd(string adUnitId);

    void ShowAd(string adUnitId);

    void HideAd(string adUnitId);

    void DestroyAd(string adUnitId);

    /// <summary>Null for a banner that isn't there.</summary>
    BannerStyle? GetAdStyle(string adUnitId);

    void SetAdStyle(string adUnitId, BannerStyle style);

    /// <summary>Whole pixels of the screen, y up; empty while it is hidden.</summary>
    Box GetAdRect(string adUnitId);
}

public sealed record BannerStyle(BannerPosition Position, Color BackgroundColor);

public enum BannerPosition
{
    Top = 0,
    Bottom = 1,
}
