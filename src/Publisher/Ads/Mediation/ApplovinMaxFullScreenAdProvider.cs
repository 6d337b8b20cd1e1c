using Pelico.Sdk.Ads;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;

namespace Pelico.Sdk.MediationMax;

/// <summary>Ads of the mediation service that cover the game.</summary>
internal abstract class ApplovinMaxFullScreenAdProvider<TMonitor>(
    IMaxFullScreenAds sdk, MaxInitializer initializer, AdAnalytics analytics, IEnumerable<TMonitor> monitors, Logger logger, string kind)
    : IAdProvider where TMonitor : IAdMonitor
{
    private readonly AdMonitorBundle<TMonitor> _monitors = new(monitors, logger);
    private AdLoader<TMonitor> _loader = null!; // set by InitializeAsync

    public event Action<AdInfo>? AdShown;
    public event Action<AdInfo>? AdShowFailed;
    public event Action<AdInfo>? AdHidden;
    public event Action<AdRevenueData>? AdRevenuePaid;

    public virtual Task InitializeAsync()
    {
        sdk.OnAdClickedEvent += (adUnitId, _) => analytics.RegisterAdClicked(adUnitId);
        sdk.OnAdDisplayedEvent += OnDisplayed;
        sdk.OnAdDisplayFailedEvent += OnDisplayFailed;
        sdk.OnAdHiddenEvent += OnHidden;
        sdk.OnAdRevenuePaidEvent += (_, ad) => Raise(() => AdRevenuePaid?.Invoke(PelicoSdkAnalytics.CreateAdRevenueData(ad)));
        _loader = new(sdk, initializer, analytics, _monitors, logger, kind);
        return _loader.Initialize();
    }

    public Task<bool> LoadAdAsync(string adUnitId) => _loader.Load(adUnitId, monitor => BeforeAdLoadAsync(monitor, adUnitId), () =>
    {
        analytics.StopTrackingAppKilledDuringAd(adUnitId); // the last one may have neither come nor failed
        sdk.SetExtraParameter(adUnitId, "disable_auto_retries", "true"); // we know when to try again
        analytics.RegisterAdLoadStarted(adUnitId);
        sdk.Load(adUnitId);
    });

    public bool CanShowAd(string adUnitId) => sdk.IsReady(adUnitId);

    public void ShowAd(string adUnitId, string placementName)
    {
        if (_monitors.ValidateAdCanShow(adUnitId))
        {
            analytics.StartTrackingAppKilledDuringAd(adUnitId);
            sdk.Show(adUnitId, placementName, analytics.MakeFullScreenAdCustomData(placementName));
        }
        else
        {
            Raise(() => AdShowFailed?.Invoke(new(adUnitId, placementName)));
            _monitors.AdLoadConsumed(adUnitId);
        }
    }

    protected abstract Task BeforeAdLoadAsync(TMonitor monitor, string adUnitId);

    /// <summary>A fault of someone who listens never reaches the service.</summary>
    protected void Raise(Action call) => logger.Guard($"Someone failed to hear of {kind} ad.", call);

    protected static AdInfo InfoOf(MaxAdInfo ad) => new(ad.AdUnitIdentifier, ad.Placement);

    private void OnDisplayed(string adUnitId, MaxAdInfo ad)
    {
        _monitors.AdLoadConsumed(adUnitId);
        analytics.RegisterAdDisplayed(adUnitId);
        Raise(() => AdShown?.Invoke(InfoOf(ad)));
    }

    private void OnDisplayFailed(string adUnitId, MaxErrorInfo error, MaxAdInfo ad)
    {
        _monitors.AdLoadConsumed(adUnitId);
        analytics.StopTrackingAppKilledDuringAd(adUnitId);
        Raise(() => AdShowFailed?.Invoke(InfoOf(ad)));
    }

    private void OnHidden(string adUnitId, MaxAdInfo ad)
    {
        analytics.RegisterAdHidden(adUnitId, ad);
        Raise(() => AdHidden?.Invoke(InfoOf(ad)));
    }
}

internal sealed class ApplovinMaxInterstitialAdProvider(
    IMaxFullScreenAds sdk, MaxInitializer initializer, AdAnalytics analytics, IEnumerable<IInterstitialAdMonitor> monitors, Logger logger)
    : ApplovinMaxFullScreenAdProvider<IInterstitialAdMonitor>(sdk, initializer, analytics, monitors, logger, "an interstitial"),
        IInterstitialAdProvider
{
    protected override Task BeforeAdLoadAsync(IInterstitialAdMonitor monitor, string adUnitId) => monitor.BeforeAdLoadAsync(adUnitId);
}

internal sealed class ApplovinMaxRewardedAdProvider(
    IMaxFullScreenAds sdk, MaxInitializer initializer, AdAnalytics analytics, IEnumerable<IRewardedAdMonitor> monitors, Logger logger)
    : ApplovinMaxFullScreenAdProvider<IRewardedAdMonitor>(sdk, initializer, analytics, monitors, logger, "a rewarded"), IRewardedAdProvider
{
    private readonly IMaxFullScreenAds _sdk = sdk;

    public event Action<AdInfo, AdReward>? AdRewardEarned;

    public override Task InitializeAsync()
    {
        _sdk.OnAdReceivedRewardEvent += (_, reward, ad) =>
            Raise(() => AdRewardEarned?.Invoke(InfoOf(ad), new(reward.Label, reward.Amount, ad.Placement)));
        return base.InitializeAsync();
    }

    protected override Task BeforeAdLoadAsync(IRewardedAdMonitor monitor, string adUnitId) => monitor.BeforeAdLoadAsync(adUnitId);
}
