using Pelico.Sdk.Analytics;

namespace TobHelper;

/// <summary>Opens the service that collects events. This line marks the start of a run in its log.</summary>
public sealed class ByteBrewIntegration : IIntegration
{
    protected override Task<bool> OnStart()
    {
        EventLog.Current.Write(ByteBrewAnalyticsAdapter.Target, "initialized", AppVersion.Running.Text);
        return Task.FromResult(true);
    }
}
