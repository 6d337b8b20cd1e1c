using PelicoGames.PelicoNest;

namespace Pelico.Sdk.MediationMax;

// The kind of ad is written as "rv", "is" or "bn".

internal sealed record AdLoadStartedEvent(string AdType, string AdUnit) : AnalyticsEvent("ad_load")
{
    public override string EventName => "load_started";
}

internal sealed record AdLoadSucceededEvent(string AdType, string AdUnit) : AnalyticsEvent("ad_load")
{
    public override string EventName => "load_succeeded";
}

internal sealed record AdLoadFailedEvent(string AdType, string AdUnit) : AnalyticsEvent("ad_load")
{
    public override string EventName => "load_failed";
}

/// <param name="Duration">Seconds on the screen.</param>
internal sealed record AdDurationEvent(string AdType, string AdUnit, float Duration, bool WasClicked, string NetworkName)
    : AnalyticsEvent(EventCategory.Ad)
{
    public override string EventName => "ad_duration";
}

internal sealed record AppKilledDuringAdEvent(string AdType, string AdUnit, DateTime AdOpenTimestamp) : AnalyticsEvent(EventCategory.Ad)
{
    public override string EventName => "app_killed_during_ad";
}
