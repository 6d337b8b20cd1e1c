using Pelico.Sdk.Ads;

namespace Pelico.Sdk.MediationMax;

/// <summary>Watches the ads of the mediation service and may refuse them. Whoever watches several kinds is one object for all.</summary>
public interface IAdMonitor
{
    /// <summary>Called for each kind of ads, and the first time before the service starts.</summary>
    Task Initialize() => Task.CompletedTask;

    /// <summary>Tells whether an ad that was just loaded may be used.</summary>
    Task<bool> ValidateAdLoadAsync(string adUnitId) => Task.FromResult(true);

    /// <summary>Tells whether an ad may be shown now. Nobody asks this of banners.</summary>
    bool ValidateAdCanShow(string adUnitId) => true;

    /// <summary>The ad is used up or given back.</summary>
    void AdLoadConsumed(string adUnitId) { }
}

public interface IInterstitialAdMonitor : IAdMonitor
{
    /// <summary>The service is asked when the task has ended.</summary>
    Task BeforeAdLoadAsync(string adUnitId) => Task.CompletedTask;
}

public interface IRewardedAdMonitor : IAdMonitor
{
    /// <inheritdoc cref="IInterstitialAdMonitor.BeforeAdLoadAsync"/>
    Task BeforeAdLoadAsync(string adUnitId) => Task.CompletedTask;
}

public interface IBannerAdMonitor : IAdMonitor
{
    /// <inheritdoc cref="IInterstitialAdMonitor.BeforeAdLoadAsync"/>
    Task BeforeAdLoadAsync(string adUnitId, BannerStyle bannerStyle) => Task.CompletedTask;
}
