using Pelico.Sdk.Analytics;

namespace TobHelper;

/// <summary>Opens the service that collects events. This line marks the start of a run in its log.</summary>
public sealed class ByteBrewIntegration : IIntegration
{
    protected override Task<bool> OnStart()
    {
        TobLogger.LogAlways("Starting ByteBrew integration...");
        EventLog.Current.Write(ByteBrewAnalyticsAdapter.Target, "initialized", AppVersion.Running.Text);
        TobLogger.LogAlways("ByteBrew integration finished successfully");
        return Task.FromResult(true);
    }
}
