using Pelico.Sdk.Configuration;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>Stands in for an ad service: loading an ad takes a while, and each loaded one can be shown once.</summary>
public abstract class DummyAdProvider(GameLoop loop, IAdScreen screen, AdType type) : IAdProvider
{
    private bool _isAdLoaded;

    public event Action<AdInfo>? AdShown;
    public event Action<AdInfo>? AdShowFailed;
    public event Action<AdInfo>? AdHidden;

    public event Action<AdRevenueData>? AdRevenuePaid
    {
        add { } // nobody pays for stand-ins
        remove { }
    }

    /// <summary>Seconds.</summary>
    protected abstract float LoadDuration { get; }

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task<bool> LoadAdAsync(string adUnitId)
    {
        if (!_isAdLoaded)
            _isAdLoaded = await Load(loop, screen, adUnitId, type == AdType.RewardedVideo ? "Rewarded" : $"{type}", LoadDuration);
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

    /// <summary>Takes some seconds, unless a tester decides otherwise.</summary>
    internal static async Task<bool> Load(GameLoop loop, IAdScreen screen, string adUnitId, string adName, float seconds)
    {
        if (Config.Read<DummyAdsConfig>().ShowAdPrompts)
            return await screen.AskForLoad(adUnitId, adName, seconds);

        await loop.Waits.UnscaledSeconds(seconds);
        return true;
    }

    protected virtual void OnRewardEarned(AdInfo ad) { }

    private async Task ShowLoaded(AdInfo ad)
    {
        _isAdLoaded = false;
        AdShown?.Invoke(ad);
        AdOutcome outcome;
        try
        {
            outcome = await screen.Show(type, ad);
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

public sealed class DummyInterstitialAdProvider(GameLoop loop, IAdScreen screen)
    : DummyAdProvider(loop, screen, AdType.Interstitial), IInterstitialAdProvider
{
    protected override float LoadDuration => Config.Read<DummyAdsConfig>().InterstitialLoadDurationInSeconds;
}

public sealed class DummyRewardedAdProvider(GameLoop loop, IAdScreen screen)
    : DummyAdProvider(loop, screen, AdType.RewardedVideo), IRewardedAdProvider
{
    public event Action<AdInfo, AdReward>? AdRewardEarned;

    protected override float LoadDuration => Config.Read<DummyAdsConfig>().RewardedLoadDurationInSeconds;

    protected override void OnRewardEarned(AdInfo ad) => AdRewardEarned?.Invoke(ad, new("Reward", 1, ad.PlacementName));
}

/// <summary>Ads without any service behind them.</summary>
public sealed class DummyAdsServiceProvider(GameLoop loop, IAdScreen screen) : IAdServiceProvider
{
    public AdSource Source => AdSource.Simulated;
    public IRewardedAdProvider RewardedAds { get; } = new DummyRewardedAdProvider(loop, screen);
    public IInterstitialAdProvider InterstitialAds { get; } = new DummyInterstitialAdProvider(loop, screen);
    public IBannerAdProvider BannerAds { get; } = new DummyBannerAdProvider(loop, screen);
}
