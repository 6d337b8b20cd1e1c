using Pelico.Sdk.Configuration;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;
using NestAnalytics = PelicoGames.PelicoNest.Analytics;

namespace Pelico.Sdk.Ads;

/// <summary>
/// Ads of one kind that cover the game: one is always loaded ahead, and the next as soon as it was shown. Without a provider
/// there are none.
/// </summary>
public sealed class FullScreenAds(GameLoop loop, NestAnalytics analytics, IAdScreen screen, AdType type)
{
    private IAdProvider _provider = null!; // without one, nothing is ever loaded or shown
    private IReadOnlyList<string> _adUnits = [];
    private string? _loadedAdUnit;
    private bool _isShowing;
    private bool _hasComplained;
    private double _askedAt;
    private double? _appearedAt;
    private AdOutcome? _outcome;

    private static AdPolicyConfig Policy => Config.Read<AdPolicyConfig>();

    public bool IsAdAvailable()
    {
        if (_isShowing || _loadedAdUnit == null)
            return false;

        try
        {
            return _provider.CanShowAd(_loadedAdUnit);
        }
        catch (Exception fault)
        {
            if (!_hasComplained) // some buttons ask all the time
                Log.Error($"Nobody knows whether the {_loadedAdUnit} ad can be shown.", fault);
            _hasComplained = true;
            return false;
        }
    }

    /// <summary>Shows an ad and reports how it ended. There is exactly one answer, and in time, whatever the provider does.</summary>
    public async Task<AdOutcome> ShowAd(string placementName)
    {
        analytics.LastPlacements[type] = placementName;
        if (!IsAdAvailable())
            return AdOutcome.Failed;

        _isShowing = screen.IsOpen = true;
        var outcome = await Watch(placementName);
        _isShowing = screen.IsOpen = false;
        var waitingTime = (_appearedAt ?? loop.Time.UnscaledSeconds) - _askedAt;
        analytics.TrackEvent(new AdAnswered(type, placementName, outcome, (float)waitingTime));
        _loadedAdUnit = null;
        KeepLoaded(rest: _outcome == null ? Policy.SecondsOfRestAfterSilence : 0).Forget();
        return outcome;
    }

    /// <summary>A provider that fails or hangs delays nothing. Its ads become available later.</summary>
    internal async Task Initialize(IAdProvider? provider, WaterfallConfig waterfall)
    {
        if (provider == null)
            return;

        _provider = provider;
        _adUnits = [.. waterfall.Ads.Select(ad => ad.AdUnitId).DefaultIfEmpty($"{type}")];
        provider.AdShown += _ => _appearedAt ??= loop.Time.UnscaledSeconds;
        provider.AdShowFailed += _ => _outcome ??= AdOutcome.Failed;
        provider.AdHidden += _ => _outcome ??= AdOutcome.Hidden;
        provider.AdRevenuePaid += analytics.TrackAdRevenue;
        if (provider is IRewardedAdProvider rewarded)
            rewarded.AdRewardEarned += (_, _) => _outcome = AdOutcome.Rewarded; // some hide the ad first

        var start = StartProvider();
        start.Forget();
        await Task.WhenAny(start, loop.Waits.UnscaledSeconds(Policy.LongestStartInSeconds));
    }

    private async Task StartProvider()
    {
        await _provider.InitializeAsync();
        KeepLoaded(rest: 0).Forget();
    }

    private async Task<AdOutcome> Watch(string placementName)
    {
        _askedAt = loop.Time.UnscaledSeconds;
        _appearedAt = null;
        _outcome = null;
        try
        {
            _provider.ShowAd(_loadedAdUnit!, placementName);
        }
        catch (Exception fault)
        {
            Log.Error($"The {_loadedAdUnit} ad for {placementName} can't be shown.", fault);
            return AdOutcome.Failed;
        }

        // The player may leave an ad open for as long as he likes, but nobody waits for one that doesn't come or go.
        var silence = 0f;
        while (screen.IsTaken || _outcome == null && silence < Policy.LongestSilenceInSeconds)
        {
            await loop.Waits.Frames();
            silence = screen.IsTaken ? 0 : silence + loop.Time.UnscaledDelta;
        }

        return _outcome ?? AdOutcome.Failed;
    }

    private async Task KeepLoaded(float rest)
    {
        await loop.Waits.UnscaledSeconds(rest);
        while (true)
        {
            foreach (var adUnit in _adUnits)
            {
                if (await TryLoad(adUnit))
                {
                    _loadedAdUnit = adUnit;
                    return;
                }
            }

            await loop.Waits.UnscaledSeconds(Policy.SecondsBetweenFailedLoads);
        }
    }

    private async Task<bool> TryLoad(string adUnit)
    {
        try
        {
            return await _provider.LoadAdAsync(adUnit) && _provider.CanShowAd(adUnit);
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            Log.Error($"No {adUnit} ad could be loaded.", fault);
            return false;
        }
    }
}
