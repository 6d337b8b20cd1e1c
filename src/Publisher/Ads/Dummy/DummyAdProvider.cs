using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>
/// Stands in for an ad service: loading an ad takes a while, and each loaded one can be shown once.
/// What is shown then is up to the game.
/// </summary>
/// <param name="watch">Shows what passes for an ad, and tells at its end whether the player has earned the reward.</param>
public abstract class DummyAdProvider(GameLoop loop, Func<Task<bool>> watch) : IAdProvider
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
            await loop.Waits.UnscaledSeconds(LoadDuration);
        return _isAdLoaded = true;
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

    private async Task ShowLoaded(AdInfo ad)
    {
        _isAdLoaded = false;
        bool isRewarded;
        try
        {
            isRewarded = await watch();
        }
        catch
        {
            AdShowFailed?.Invoke(ad);
            throw;
        }

        AdHidden?.Invoke(ad);
        if (isRewarded)
            OnRewardEarned(ad);
    }
}

public sealed class DummyInterstitialAdProvider(GameLoop loop, Func<Task<bool>> watch)
    : DummyAdProvider(loop, watch), IInterstitialAdProvider
{
    protected override float LoadDuration => DummyAdsConfig.Current.InterstitialLoadDurationInSeconds;
}

public sealed class DummyRewardedAdProvider(GameLoop loop, Func<Task<bool>> watch)
    : DummyAdProvider(loop, watch), IRewardedAdProvider
{
    public event Action<AdInfo, AdReward> AdRewardEarned;

    protected override float LoadDuration => DummyAdsConfig.Current.RewardedLoadDurationInSeconds;

    protected override void OnRewardEarned(AdInfo ad) => AdRewardEarned?.Invoke(ad, new("Reward", 1, ad.PlacementName));
}
