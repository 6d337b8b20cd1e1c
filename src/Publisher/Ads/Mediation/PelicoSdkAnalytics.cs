using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using PelicoGames.PelicoNest;
using NestAnalytics = PelicoGames.PelicoNest.Analytics;

namespace Pelico.Sdk.MediationMax;

/// <summary>What the mediation service learns of the player, and the publisher of its ads.</summary>
public sealed class PelicoSdkAnalytics(NestAnalytics analytics, Identifiers identifiers, SegmentationIdentifiers segments, GameClock clock)
{
    private const double UnknownRevenue = -1;

    /// <summary>A banner on the screen should say something new of the player.</summary>
    public event Action CustomBannerDataInvalidated
    {
        add => segments.IdentifiersChanged += value;
        remove => segments.IdentifiersChanged -= value;
    }

    public string UserId => identifiers.PelicoGamesId;

    public void TrackEvent(AnalyticsEvent news) => analytics.TrackEvent(news);

    /// <summary>Goes with an ad, so that its report can be joined with ours.</summary>
    public string GetCustomFullScreenAdDataFor(string placementName)
    {
        var data = Describe(placementName);
        data["total_playtime"] = clock.UnpausedUnscaledTime;
        data["level"] = analytics.CurrentLevelId;
        data["app_version"] = typeof(PelicoSdkAnalytics).Assembly.GetName().Version!.ToString(3);
        foreach (var (name, value) in analytics.GetUserProperties().OrderBy(property => property.Key, StringComparer.Ordinal))
            data[name] = value;
        return data.ToString(Formatting.None);
    }

    public string GetCustomBannerDataFor(string placementName) => Describe(placementName).ToString(Formatting.None);

    internal static AdRevenueData CreateAdRevenueData(MaxAdInfo ad)
    {
        var isKnown = Math.Abs(ad.Revenue - UnknownRevenue) > 1e-4;
        return new()
        {
            AdPlatform = "AppLovin",
            Currency = "USD",
            NetworkName = ad.NetworkName,
            AdPlacamentName = ad.Placement,
            AdUnitId = ad.AdUnitIdentifier,
            Revenue = isKnown ? ad.Revenue : 0,
            Precision = isKnown ? ad.RevenuePrecision : "error",
        };
    }

    private JObject Describe(string placementName) => new()
    {
        ["placement"] = placementName,
        ["impression_id"] = null, // none of our services counts them
        ["zorvexid"] = segments.ZorvexId,
        ["segment_bit_array"] = segments.PlayerSegmentsId,
    };
}
