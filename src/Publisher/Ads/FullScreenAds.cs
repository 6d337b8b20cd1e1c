using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>
/// Ads of one kind: one is always loaded ahead, and the next as soon as it was shown. Without a provider there are none.
/// </summary>
public class FullScreenAds(GameLoop loop, IAdProvider provider, string adUnitId)
{
    private const double SecondsToRetry = 30;
    private const double LongestStart = 10; // seconds

    private TaskCompletionSource<bool> _shown;

    /// <summary>Where the game last tried to show one.</summary>
    public string LastPlacement { get; private set; } = "";

    /// <summary>What it means that the player closed the ad and nothing else has happened.</summary>
    protected virtual bool AnswerWhenHidden => true;

    public bool IsAdAvailable() => provider?.CanShowAd(adUnitId) == true;

    /// <summary>Shows an ad and tells whether that succeeded.</summary>
    public Task<bool> ShowAd(string placementName)
    {
        LastPlacement = placementName;
        if (!IsAdAvailable())
            return Task.FromResult(false);

        Answer(false); // to one that never ended
        _shown = new();
        provider.ShowAd(adUnitId, placementName);
        return _shown.Task;
    }

    /// <summary>A provider that fails or hangs keeps nobody waiting. Its ads come when they come.</summary>
    internal async Task Initialize()
    {
        if (provider == null)
            return;

        provider.AdShowFailed += _ => End(false).Forget();
        provider.AdHidden += _ => End(AnswerWhenHidden).Forget();
        var start = StartProvider();
        start.Forget();
        await Task.WhenAny(start, loop.Waits.UnscaledSeconds(LongestStart));
    }

    protected void Answer(bool isSuccess) => _shown?.TrySetResult(isSuccess);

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

    // A provider may hide an ad before it gives the reward for it, and the first answer counts.
    private async Task End(bool isSuccess)
    {
        KeepLoaded().Forget();
        await loop.Waits.Frames();
        Answer(isSuccess);
    }
}

/// <summary>An ad that succeeds only when the player has earned the reward.</summary>
public sealed class RewardedAds : FullScreenAds
{
    public RewardedAds(GameLoop loop, IRewardedAdProvider provider) : base(loop, provider, "rewarded")
    {
        if (provider != null)
            provider.AdRewardEarned += (_, _) => Answer(true);
    }

    protected override bool AnswerWhenHidden => false;
}
