using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;

namespace PelicoGames.PelicoNest;

/// <summary>An ad that the game asked for, and what became of it.</summary>
/// <param name="WaitingTime">Seconds until it appeared, or until nobody waited any longer.</param>
public sealed record AdAnswered(AdType AdType, string PlacementName, AdOutcome Outcome, float WaitingTime) : AnalyticsEvent(EventCategory.Ad);

/// <summary>What the publisher earned by showing an ad. Services fill in what they know.</summary>
public sealed record AdRevenueData() : AnalyticsEvent(EventCategory.Ad)
{
    public override string EventName => "ad_revenue";

    public string AdPlatform { get; init; } = "";
    public string Currency { get; init; } = "";
    public double Revenue { get; init; }
    public string NetworkName { get; init; } = "";
    public string AdType { get; init; } = "";
    public string AdGroupType { get; init; } = "";
    public string ImpressionId { get; init; } = "";
    public string? AdPlacamentName { get; init; } = ""; // the publisher's reports know it by this spelling
    public string AdUnitId { get; init; } = "";
    public string AdUnitName { get; init; } = "";
    public string AdGroupId { get; init; } = "";
    public string AdGroupName { get; init; } = "";
    public string AdGroupPriority { get; init; } = "";
    public string Precision { get; init; } = "";
    public string PlacementId { get; init; } = "";
}

[Config("sdk-attribution-ad-view")]
public sealed class AttributionConfig
{
    /// <summary>Those who count which advertisement brought which players also hear what these earn.</summary>
    public bool SendsAdViews = true;
}
