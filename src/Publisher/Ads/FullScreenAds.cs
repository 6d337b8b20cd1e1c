using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>
/// Ads of one kind: one is always loaded ahead, and the next as soon as it was shown. Without a provider there are none.
/// </summary>
public class FullScreenAds(GameLoop loop, IAdProvider provider, string adUnitId)
{
    private const double SecondsToRetry = 30;
    private const double LongestStart = 10; // seconds

    public event Action<AdInfo> AdShowFailed;
    public event Action<AdInfo> AdHidden;

    /// <summary>Where the game last tried to show one.</summary>
    public string LastPlacement { get; private set; } = "";

    public bool IsAdAvailable() => provider?.CanShowAd(adUnitId) == true;

    public void ShowAd(string placementName)
    {
        LastPlacement = placementName;
        if (provider == null)
            AdShowFailed?.Invoke(new(adUnitId, placementName));
        else
            provider.ShowAd(adUnitId, placementName);
    }

    /// <summary>A provider that fails or hangs keeps nobody waiting. Its ads come when they come.</summary>
    internal async Task Initialize()
    {
        if (provider == null)
            return;

        provider.AdShowFailed += ad => End(AdShowFailed, ad).Forget();
        provider.AdHidden += ad => End(AdHidden, ad).Forget();
        var start = StartProvider();
        start.Forget();
        await Task.WhenAny(start, loop.Waits.UnscaledSeconds(LongestStart));
    }

    private async Task StartProvider()
    {
        await provider.InitializeAsync();
        KeepLoaded().Forget();
    }

    private async Task KeepLoaded()
    {
        while (!await TryLoad())
            await loop.Waits.UnscaledSeconds(SecondsToRetry);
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

    // A provider may hide an ad before it gives the reward for it. The game takes the first event for the answer.
    private async Task End(Action<AdInfo> ended, AdInfo ad)
    {
        KeepLoaded().Forget();
        await loop.Waits.Frames();
        ended?.Invoke(ad);
    }
}

public sealed class RewardedAds : FullScreenAds
{
    public RewardedAds(GameLoop loop, IRewardedAdProvider provider) : base(loop, provider, "rewarded")
    {
        if (provider != null)
            provider.AdRewardEarned += (ad, reward) => AdRewardEarned?.Invoke(ad, reward);
    }

    public event Action<AdInfo, AdReward> AdRewardEarned;
}
