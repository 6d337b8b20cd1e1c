using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.Logging;
using Pelico.Sdk.MediationMax;
using PelicoGames.PelicoNest;
using NestAnalytics = PelicoGames.PelicoNest.Analytics;

namespace Pelico.Sdk.AppHarbrMax;

/// <summary>Lets no ad of one kind through that the examiner has blocked.</summary>
public abstract class AppHarbrAdMonitor(IAppHarbrSdk sdk, AppHarbrInitializer initializer, NestAnalytics analytics, AdType type) : IAdMonitor
{
    private readonly Dictionary<string, TaskCompletionSource<bool>> _analyzedAds = []; // with true for a good one

    protected static AppHarbrSdkConfig Settings => Config.Read<AppHarbrSdkConfig>();

    protected abstract bool IsWanted { get; }

    protected IAppHarbrSdk Sdk => sdk;

    private bool CanMonitor => initializer.InitializedSuccessfully && IsWanted;

    public async Task Initialize()
    {
        await initializer.Initialize();
        sdk.OnAdAnalyzedEvent += adUnitId => _analyzedAds.GetValueOrDefault(adUnitId)?.TrySetResult(true);
        sdk.OnAdBlockedEvent += OnBlocked;
    }

    public Task<bool> ValidateAdLoadAsync(string adUnitId) =>
        CanMonitor && _analyzedAds.TryGetValue(adUnitId, out var analysis) ? analysis.Task : Task.FromResult(true);

    public bool ValidateAdCanShow(string adUnitId)
    {
        if (!CanMonitor || sdk.GetState(type, adUnitId) != AppHarbrAdState.Blocked)
            return true;

        ReportBlocked(adUnitId);
        return false;
    }

    public virtual void AdLoadConsumed(string adUnitId) { }

    protected Task Watch(string adUnitId, string? position = null)
    {
        if (!CanMonitor)
            return Task.CompletedTask;

        // The load waits for what is noted here. Nobody would answer for an ad that isn't watched.
        if (_analyzedAds.ContainsKey(adUnitId)
            || initializer.Logger.Guard($"Exception trying to Watch{TextOf(type)}.", () => sdk.Watch(type, adUnitId, position)))
            _analyzedAds[adUnitId] = new();
        return Task.CompletedTask;
    }

    protected void Forget(string adUnitId) => _analyzedAds.Remove(adUnitId);

    private static string TextOf(AdType type) => type == AdType.RewardedVideo ? "Rewarded" : $"{type}";

    private void OnBlocked(string adUnitId)
    {
        if (_analyzedAds.TryGetValue(adUnitId, out var analysis))
        {
            ReportBlocked(adUnitId);
            analysis.TrySetResult(false);
        }
    }

    private void ReportBlocked(string adUnitId) => analytics.TrackEvent(new AppHarbrAdBlockedEvent(adUnitId, TextOf(type)));
}

public sealed class AppHarbrInterstitialAdMonitor(IAppHarbrSdk sdk, AppHarbrInitializer initializer, NestAnalytics analytics)
    : AppHarbrAdMonitor(sdk, initializer, analytics, AdType.Interstitial), IInterstitialAdMonitor
{
    protected override bool IsWanted => Settings.MonitorInterstitialAds;

    public Task BeforeAdLoadAsync(string adUnitId) => Watch(adUnitId);
}

public sealed class AppHarbrRewardedAdMonitor(IAppHarbrSdk sdk, AppHarbrInitializer initializer, NestAnalytics analytics)
    : AppHarbrAdMonitor(sdk, initializer, analytics, AdType.RewardedVideo), IRewardedAdMonitor
{
    protected override bool IsWanted => Settings.MonitorRewardedAds;

    public Task BeforeAdLoadAsync(string adUnitId) => Watch(adUnitId);
}

public sealed class AppHarbrBannerAdMonitor(IAppHarbrSdk sdk, AppHarbrInitializer initializer, NestAnalytics analytics)
    : AppHarbrAdMonitor(sdk, initializer, analytics, AdType.Banner), IBannerAdMonitor
{
    protected override bool IsWanted => Settings.MonitorBannerAds;

    public Task BeforeAdLoadAsync(string adUnitId, BannerStyle bannerStyle) => Watch(adUnitId, $"{bannerStyle.Position}Center");

    public override void AdLoadConsumed(string adUnitId)
    {
        Sdk.UnwatchBanner(adUnitId);
        Forget(adUnitId);
    }
}

internal sealed record AppHarbrAdBlockedEvent(string AdUnitId, string AdType) : AnalyticsEvent(EventCategory.Ad)
{
    public override string EventName => "appharbr_ad_blocked";
}
