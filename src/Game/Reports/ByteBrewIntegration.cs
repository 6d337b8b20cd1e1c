using Pelico.Sdk.Analytics;

namespace TobHelper;

/// <summary>Opens the service that collects events. Its log tells by this line where a run begins.</summary>
public sealed class ByteBrewIntegration : IIntegration
{
    protected override Task<bool> OnStart()
    {
        EventLog.Current.Write(ByteBrewAnalyticsAdapter.Target, "initialized", AppVersion.Running.Text);
        return Task.FromResult(true);
    }
}
