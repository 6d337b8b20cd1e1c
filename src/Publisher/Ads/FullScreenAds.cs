using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>
/// Ads of one kind: one is always loaded ahead, and the next as soon as it was shown. Without a provider there are none.
/// </summary>
public class FullScreenAds(GameLoop loop, IAdProvider provider, string adUnitId)
{
    private TaskCompletionSource<AdOutcome> _shown;

    /// <summary>Where the game last tried to show one.</summary>
    public string LastPlacement { get; private set; } = "";

    public bool IsAdAvailable() => provider?.CanShowAd(adUnitId) == true;

    /// <summary>Shows an ad and reports how it ended. There is exactly one answer, whatever the provider does.</summary>
    public Task<AdOutcome> ShowAd(string placementName)
    {
        LastPlacement = placementName;
        Answer(AdOutcome.Failed); // to one that never ended
        var shown = _shown = new();
        try
        {
            if (IsAdAvailable())
                provider.ShowAd(adUnitId, placementName);
            else
                Answer(AdOutcome.Failed);
        }
        catch (Exception fault)
        {
            Log.Error($"The {adUnitId} ad for {placementName} can't be shown.", fault);
            Answer(AdOutcome.Failed);
        }

        return shown.Task;
    }

    /// <summary>A provider that fails or hangs delays nothing. Its ads become available later.</summary>
    internal async Task Initialize()
    {
        if (provider == null)
            return;

        provider.AdShowFailed += _ => End(AdOutcome.Failed).Forget();
        provider.AdHidden += _ => End(AdOutcome.Hidden).Forget();
        var start = StartProvider();
        start.Forget();
        await Task.WhenAny(start, loop.Waits.UnscaledSeconds(Config.Read<AdPolicyConfig>().LongestStartInSeconds));
    }

    protected void Answer(AdOutcome outcome) => _shown?.TrySetResult(outcome);

    private async Task StartProvider()
    {
        await provider.InitializeAsync();
        KeepLoaded().Forget();
    }

    private async Task KeepLoaded()
    {
        while (!await TryLoad())
            await loop.Waits.UnscaledSeconds(Config.Read<AdPolicyConfig>().SecondsBetweenFailedLoads);
    }

    private async Task<bool> TryLoad()
    {
        try
        {
            return await provider.LoadAdAsync(adUnitId);
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            Log.Error($"No {adUnitId} ad could be loaded.", fault);
            return false;
        }
    }

    // A provider may hide an ad before it gives the reward for it, and the first answer counts.
    private async Task End(AdOutcome outcome)
    {
        KeepLoaded().Forget();
        await loop.Waits.Frames();
        Answer(outcome);
    }
}

/// <summary>Ads that the player watches for something.</summary>
public sealed class RewardedAds : FullScreenAds
{
    public RewardedAds(GameLoop loop, IRewardedAdProvider provider) : base(loop, provider, "rewarded")
    {
        if (provider != null)
            provider.AdRewardEarned += (_, _) => Answer(AdOutcome.Rewarded);
    }
}

public enum AdOutcome
{
    /// <summary>There was no ad to be seen.</summary>
    Failed,

    /// <summary>The player closed it. Of a rewarded ad, too early.</summary>
    Hidden,
    Rewarded,
}
