using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>
/// Stands in for an ad service: loading an ad takes a while, and each loaded one can be shown once.
/// What is shown then is up to the game.
/// </summary>
/// <param name="watch">Shows the stand-in for an ad, and reports how it ended.</param>
/// <param name="prompt">Asks a tester whether loading an ad succeeds. Without it, loading takes this many seconds.</param>
public abstract class DummyAdProvider(GameLoop loop, Func<AdInfo, Task<AdOutcome>> watch, Func<string, float, Task<bool>> prompt)
    : IAdProvider
{
    private bool _isAdLoaded;

    public event Action<AdInfo> AdShowFailed;
    public event Action<AdInfo> AdHidden;

    /// <summary>Seconds.</summary>
    protected abstract float LoadDuration { get; }

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task<bool> LoadAdAsync(string adUnitId)
    {
        if (!_isAdLoaded)
            _isAdLoaded = await Load(adUnitId);
        return _isAdLoaded;
    }

    public bool CanShowAd(string adUnitId) => _isAdLoaded;

    public void ShowAd(string adUnitId, string placementName)
    {
        var ad = new AdInfo(adUnitId, placementName);
        if (_isAdLoaded)
            ShowLoaded(ad).Forget();
        else
            AdShowFailed?.Invoke(ad);
    }

    protected virtual void OnRewardEarned(AdInfo ad) { }

    private async Task<bool> Load(string adUnitId)
    {
        if (Config.Read<DummyAdsConfig>().ShowAdPrompts)
            return await prompt(adUnitId, LoadDuration);

        await loop.Waits.UnscaledSeconds(LoadDuration);
        return true;
    }

    private async Task ShowLoaded(AdInfo ad)
    {
        _isAdLoaded = false;
        AdOutcome outcome;
        try
        {
            outcome = await watch(ad);
        }
        catch
        {
            AdShowFailed?.Invoke(ad);
            throw;
        }

        if (outcome == AdOutcome.Failed)
        {
            AdShowFailed?.Invoke(ad);
            return;
        }

        AdHidden?.Invoke(ad);
        if (outcome == AdOutcome.Rewarded)
            OnRewardEarned(ad);
    }
}

public sealed class DummyInterstitialAdProvider(GameLoop loop, Func<AdInfo, Task<AdOutcome>> watch, Func<string, float, Task<bool>> prompt)
    : DummyAdProvider(loop, watch, prompt), IInterstitialAdProvider
{
    protected override float LoadDuration => Config.Read<DummyAdsConfig>().InterstitialLoadDurationInSeconds;
}

public sealed class DummyRewardedAdProvider(GameLoop loop, Func<AdInfo, Task<AdOutcome>> watch, Func<string, float, Task<bool>> prompt)
    : DummyAdProvider(loop, watch, prompt), IRewardedAdProvider
{
    public event Action<AdInfo, AdReward> AdRewardEarned;

    protected override float LoadDuration => Config.Read<DummyAdsConfig>().RewardedLoadDurationInSeconds;

    protected override void OnRewardEarned(AdInfo ad) => AdRewardEarned?.Invoke(ad, new("Reward", 1, ad.PlacementName));
}
