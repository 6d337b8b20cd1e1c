using Newtonsoft.Json;
using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Pelico.Sdk.MediationMax;

/// <summary>Measures the ads of one kind, and tells the publisher how long they took, how long they were seen and how they ended.</summary>
internal sealed class AdAnalytics(PelicoSdkAnalytics analytics, GameClock clock, Preferences preferences, AdType type)
{
    private const string OpenAdKey = "AdOnTheScreen"; // one for all kinds, since it covers the game

    private readonly Dictionary<string, double> _loadStarts = []; // by ad unit, as the two below
    private readonly Dictionary<string, double> _displayStarts = [];
    private readonly HashSet<string> _clicked = [];

    public event Action CustomBannerDataInvalidated
    {
        add => analytics.CustomBannerDataInvalidated += value;
        remove => analytics.CustomBannerDataInvalidated -= value;
    }

    private static AdLoadAnalyticsConfig Settings => Config.Read<AdLoadAnalyticsConfig>();

    /// <summary>The game may have been ended with an ad on the screen.</summary>
    public void ReportAdOfLastRun()
    {
        if (!preferences.Has(OpenAdKey))
            return;

        try
        {
            if (Json.Read<OpenAd>(preferences.GetText(OpenAdKey)) is { } ad)
                analytics.TrackEvent(new AppKilledDuringAdEvent(TextOf(ad.AdType), ad.PlacementId, ad.Timestamp));
        }
        catch (JsonException exception)
        {
            Log.Error("Which ad was on the screen can't be read.", exception);
        }

        ForgetOpenAd();
    }

    public void RegisterAdLoadStarted(string adUnitId)
    {
        if (!Settings.IsSendingAllowed)
            return;

        _loadStarts[adUnitId] = clock.UnpausedUnscaledTime;
        analytics.TrackEvent(new AdLoadStartedEvent(TextOf(type), adUnitId));
    }

    public void RegisterAdLoaded(string adUnitId, MaxAdInfo ad)
    {
        if (Settings.IsSendingAllowed)
            analytics.TrackEvent(new AdLoadSucceededEvent(TextOf(type), adUnitId) { ExtraParameters = Diagnose(adUnitId, ad.WaterfallInfo) });
    }

    public void RegisterAdLoadFailed(string adUnitId, MaxErrorInfo? error)
    {
        if (!Settings.IsSendingAllowed)
            return;

        var diagnosis = Diagnose(adUnitId, error?.WaterfallInfo);
        if (diagnosis != null)
        {
            diagnosis["wf_error_code"] = error?.Code ?? 0;
            diagnosis["wf_error_message"] = error?.Message ?? "null";
        }

        analytics.TrackEvent(new AdLoadFailedEvent(TextOf(type), adUnitId) { ExtraParameters = diagnosis });
    }

    /// <summary>The service was asked to show an ad.</summary>
    public void StartTrackingAppKilledDuringAd(string adUnitId)
    {
        preferences.Set(OpenAdKey, Json.Write(new OpenAd(type, adUnitId, GameLoop.Current.Clock.UtcNow)));
        Task.Run(preferences.Save); // frames don't wait for the disk
    }

    public void StopTrackingAppKilledDuringAd(string adUnitId)
    {
        if (preferences.Has(OpenAdKey) && Json.Read<OpenAd>(preferences.GetText(OpenAdKey))!.PlacementId == adUnitId)
            ForgetOpenAd();
    }

    public void RegisterAdDisplayed(string adUnitId) => _displayStarts[adUnitId] = clock.UnpausedUnscaledTime;

    public void RegisterAdClicked(string adUnitId) => _clicked.Add(adUnitId);

    public void RegisterAdHidden(string adUnitId, MaxAdInfo ad)
    {
        var duration = SecondsSince(_displayStarts, adUnitId);
        analytics.TrackEvent(new AdDurationEvent(TextOf(type), adUnitId, (float)duration, _clicked.Remove(adUnitId), ad.NetworkName));
        StopTrackingAppKilledDuringAd(adUnitId);
    }

    public string MakeFullScreenAdCustomData(string placementName) => analytics.GetCustomFullScreenAdDataFor(placementName);

    public string MakeBannerAdCustomData(string placementName) => analytics.GetCustomBannerDataFor(placementName);

    private static string TextOf(AdType type) => type switch
    {
        AdType.RewardedVideo => "rv",
        AdType.Interstitial => "is",
        AdType.Banner => "bn",
        _ => "unknown",
    };

    /// <summary>Ends the measurement. Without one, no time has passed.</summary>
    private double SecondsSince(Dictionary<string, double> starts, string adUnitId) =>
        starts.Remove(adUnitId, out var start) ? clock.UnpausedUnscaledTime - start : 0;

    /// <summary>Tells which networks were asked and how long it took, if the publisher wants to know.</summary>
    private Dictionary<string, object?>? Diagnose(string adUnitId, MaxWaterfallInfo? waterfall)
    {
        var seconds = SecondsSince(_loadStarts, adUnitId);
        return !Settings.ShouldSendDiagnosticData ? null : new()
        {
            ["load_time_ms"] = (long)(seconds * 1000),
            ["wf_name"] = waterfall?.Name ?? "null",
            ["wf_test"] = waterfall?.TestName ?? "null",
            ["wf_latency_ms"] = waterfall?.LatencyMillis ?? 0,
            ["networks"] = (waterfall?.NetworkResponses ?? []).Select(response => new Dictionary<string, object>
            {
                ["name"] = response.NetworkName ?? "null",
                ["ad_load_state"] = response.AdLoadState ?? "null",
                ["latency_ms"] = response.LatencyMillis,
                ["error"] = response.Error ?? "",
            }).ToArray(),
        };
    }

    private void ForgetOpenAd()
    {
        preferences.Delete(OpenAdKey);
        Task.Run(preferences.Save);
    }

    private sealed record OpenAd(AdType AdType, string PlacementId, DateTime Timestamp);
}
