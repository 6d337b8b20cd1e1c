namespace TobHelper;

/// <summary>Start here: who reports, and who receives the reports in which order.</summary>
public sealed class AnalyticsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<NestAnalytics>();
        bindings.Single<ByteBrewAnalyticsAdapter>();
        bindings.Single<PelicoAnalyticsAdapter>();
        bindings.Single<AnalyticsCollectors>();
        bindings.Single<Analytics>();
        bindings.Single<GlobalAnalyticsListener>();
        bindings.Single<AttributionEventsTracker>();
        bindings.Single<PaceMetrics>();
    }
}
