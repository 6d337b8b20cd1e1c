using Pelico.Sdk.Ads;
using Pelico.Sdk.Logging;

namespace Pelico.Sdk.MediationMax;

/// <summary>Something of the publisher that has to act before the mediation service starts, and before each load.</summary>
public abstract class AppLovinPreInitializationService
{
    /// <summary>As the log calls it.</summary>
    public abstract string ServiceName { get; }

    public abstract void BeforeInitialization();

    public abstract Task BeforeBannerLoad(string adUnitId);

    public abstract Task BeforeInterstitialLoad(string adUnitId);

    public abstract Task BeforeRewardedVideoLoad(string adUnitId);
}

/// <summary>Calls these services, one after another. The fault of one of them doesn't keep the next from its work.</summary>
public sealed class PreInitializationAdMonitor(IEnumerable<AppLovinPreInitializationService> services)
    : IInterstitialAdMonitor, IRewardedAdMonitor, IBannerAdMonitor
{
    private readonly Logger _logger = new("Pelico.Sdk.MediationMax");
    private bool _isInitialized;

    /// <summary>Whichever ads start the mediation service first come here first.</summary>
    public Task Initialize()
    {
        if (!_isInitialized)
        {
            foreach (var service in services)
            {
                _logger.Guard(
                    $"Exception while executing BeforeInitialization for service {service.ServiceName}", service.BeforeInitialization);
            }
        }

        _isInitialized = true;
        return Task.CompletedTask;
    }

    Task IInterstitialAdMonitor.BeforeAdLoadAsync(string adUnitId) =>
        CallAll("Interstitial", service => service.BeforeInterstitialLoad(adUnitId));

    Task IRewardedAdMonitor.BeforeAdLoadAsync(string adUnitId) =>
        CallAll("Rewarded Video", service => service.BeforeRewardedVideoLoad(adUnitId));

    Task IBannerAdMonitor.BeforeAdLoadAsync(string adUnitId, BannerStyle _) =>
        CallAll("Banner", service => service.BeforeBannerLoad(adUnitId));

    private async Task CallAll(string kind, Func<AppLovinPreInitializationService, Task> call)
    {
        foreach (var service in services)
        {
            try
            {
                await call(service);
            }
            catch (Exception fault)
            {
                _logger.LogError(
                    $"Exception while executing preloading {kind} ad with pre-initialization service {service.ServiceName}", fault);
            }
        }
    }
}
