using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>Where the game shows what stands in for ads.</summary>
public interface IAdScreen
{
    /// <summary>Somebody waits for an ad. One that comes too late is not shown.</summary>
    bool IsOpen { get; set; }

    /// <summary>An ad covers the game.</summary>
    bool IsTaken { get; }

    /// <summary>Shows an ad and reports how it ended.</summary>
    Task<AdOutcome> Show(AdType type, AdInfo ad, Action? onClicked = null);

    /// <summary>What the strip at the edge takes of the screen, y up; empty without one.</summary>
    Box Banner { get; }

    /// <summary>Shows a strip at the edge of the screen, until it is hidden or replaced.</summary>
    void ShowBanner(BannerStyle style, Action onClicked);

    void HideBanner();

    /// <summary>Asks a tester whether loading an ad succeeds. Without an answer it does, after this time.</summary>
    /// <param name="adName">The kind of ad.</param>
    Task<bool> AskForLoad(string adUnitId, string adName, float seconds);
}
