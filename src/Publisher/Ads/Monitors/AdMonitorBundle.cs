using Pelico.Sdk.Logging;

namespace Pelico.Sdk.MediationMax;

/// <summary>All monitors of one kind of ads. The fault of one of them reaches neither the others nor the ad.</summary>
internal sealed class AdMonitorBundle<TMonitor>(IEnumerable<TMonitor> monitors, Logger logger) where TMonitor : IAdMonitor
{
    private readonly TMonitor[] _monitors = [.. monitors];

    public async Task Initialize()
    {
        foreach (var monitor in _monitors)
            await Guard(nameof(Initialize), monitor.Initialize);
    }

    /// <summary>All prepare at the same time.</summary>
    public Task BeforeAdLoadAsync(Func<TMonitor, Task> prepare) =>
        Task.WhenAll(_monitors.Select(monitor => Guard("BeforeAdLoadAsync", () => prepare(monitor))));

    /// <summary>Every monitor is asked, also after a no.</summary>
    public async Task<bool> ValidateAdLoadAsync(string adUnitId)
    {
        var isValid = true;
        foreach (var monitor in _monitors)
            await Guard(nameof(ValidateAdLoadAsync), async () => isValid &= await monitor.ValidateAdLoadAsync(adUnitId));
        return isValid;
    }

    /// <inheritdoc cref="ValidateAdLoadAsync"/>
    public bool ValidateAdCanShow(string adUnitId)
    {
        var isValid = true;
        foreach (var monitor in _monitors)
            logger.Guard(ComplaintOf(nameof(ValidateAdCanShow)), () => isValid &= monitor.ValidateAdCanShow(adUnitId));
        return isValid;
    }

    public void AdLoadConsumed(string adUnitId)
    {
        foreach (var monitor in _monitors)
            logger.Guard(ComplaintOf(nameof(AdLoadConsumed)), () => monitor.AdLoadConsumed(adUnitId));
    }

    private async Task Guard(string operation, Func<Task> act)
    {
        try
        {
            await act();
        }
        catch (Exception fault)
        {
            logger.LogError(ComplaintOf(operation), fault);
        }
    }

    private static string ComplaintOf(string operation) => $"Exception while calling {typeof(TMonitor).Name}.{operation}";
}
