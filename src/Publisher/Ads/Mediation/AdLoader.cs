using Pelico.Sdk.Logging;

namespace Pelico.Sdk.MediationMax;

/// <summary>Gets ads of one kind from the mediation service. Monitors have a say before and after.</summary>
/// <param name="kind">As errors call it: "a banner".</param>
internal sealed class AdLoader<TMonitor>(
    IMaxAds sdk, MaxInitializer initializer, AdAnalytics analytics, AdMonitorBundle<TMonitor> monitors, Logger logger, string kind)
    where TMonitor : IAdMonitor
{
    private TaskCompletionSource<bool> _answer = new(); // to the present load

    public async Task Initialize()
    {
        sdk.OnAdLoadedEvent += (adUnitId, ad) =>
        {
            analytics.RegisterAdLoaded(adUnitId, ad);
            _answer.TrySetResult(true);
        };
        sdk.OnAdLoadFailedEvent += (adUnitId, error) =>
        {
            analytics.RegisterAdLoadFailed(adUnitId, error);
            _answer.TrySetResult(false);
        };
        await monitors.Initialize();
        analytics.ReportAdOfLastRun();
        await initializer.Initialize();
    }

    /// <summary>Asks the service once. It may take any time.</summary>
    /// <param name="prepare">What a monitor does before.</param>
    /// <param name="request">Asks the service.</param>
    public async Task<bool> Load(string adUnitId, Func<TMonitor, Task> prepare, Action request)
    {
        var isLoaded = await TryLoad(prepare, request) && await monitors.ValidateAdLoadAsync(adUnitId);
        if (!isLoaded)
            monitors.AdLoadConsumed(adUnitId);
        return isLoaded;
    }

    private async Task<bool> TryLoad(Func<TMonitor, Task> prepare, Action request)
    {
        if (_answer.Task.IsCompleted)
            _answer = new();
        await monitors.BeforeAdLoadAsync(prepare);
        return logger.Guard($"Exception while loading {kind} ad.", request) && await _answer.Task;
    }
}
