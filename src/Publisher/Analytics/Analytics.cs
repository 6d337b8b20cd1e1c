using System.Globalization;
using Pelico.Sdk.Ads;
using Pelico.Sdk.Analytics;
using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// Tells the publisher what happens in the game. It remembers levels and tutorial steps, so that first times are told once.
/// </summary>
public sealed class Analytics(Identifiers identifiers, Preferences preferences, GameLoop loop) : ITickable, IDisposable
{
    private const string Target = "PelicoNest";
    private const string AttributionTarget = "Attribution";

    private readonly EventLog _log = EventLog.Current;
    private readonly AnalyticsHistory _history = AnalyticsHistory.Read(preferences);
    private readonly SynchronizationContext _frames = SynchronizationContext.Current!; // services begin within the frame loop

    /// <summary>The level begun last; 0 before any.</summary>
    public int CurrentLevelId => _history.CurrentLevelId;

    /// <summary>The set of live values that holds for this player. Each event names it.</summary>
    public string? LiveOpsEnvironment { get; set; }

    /// <summary>Where the game last tried to show an ad.</summary>
    internal Dictionary<AdType, string> LastPlacements { get; } = [];

    private float Now => (float)_history.GameplaySeconds;

    public void Tick() => _history.GameplaySeconds += loop.Time.UnscaledDelta;

    public void Dispose() => Save();

    /// <summary>Any thread may call it. What the game tells itself is reported at once.</summary>
    public void TrackEvent(AnalyticsEvent news)
    {
        if (SynchronizationContext.Current == _frames)
            Report(news);
        else
            _frames.Post(_ => Report(news), null);
    }

    /// <summary>Tells those who count which advertisement brought players that stay.</summary>
    public void TrackAttributionEvent(string name)
    {
        if (Config.Read<AttributionSamplingConfig>().Includes(name, identifiers.PelicoGamesId))
            _log.Write(AttributionTarget, name);
    }

    internal void TrackAdRevenue(AdRevenueData revenue)
    {
        TrackEvent(revenue);
        if (Config.Read<AttributionConfig>().SendsAdViews)
            TrackAttributionEvent("ad_view");
    }

    /// <summary>What is known of the player and his computer, by names.</summary>
    public Dictionary<string, string> GetUserProperties() => new()
    {
        ["language"] = CultureInfo.CurrentUICulture.Name,
        ["system"] = $"{Environment.OSVersion.Platform}",
    };

    public void CustomEvent(string name, Dictionary<string, object?> parameters) => TrackEvent(new CustomEvent(name, parameters));

    public void LevelStarted(int levelId, Dictionary<string, object?>? extra)
    {
        _history.CurrentLevelId = levelId;
        var level = _history.CurrentLevel;
        level.Attempts = level.LastTryWins ? 1 : level.Attempts + 1;
        level.LastTryWins = false;
        level.StartedAt = Now;
        Save();
        TrackEvent(new LevelStarted(levelId) { ExtraParameters = extra });
    }

    /// <summary>Ends the level begun last.</summary>
    public void LevelCompleted(Dictionary<string, object?>? extra)
    {
        TrackEvent(new LevelCompleted(CurrentLevelId) { ExtraParameters = extra });
        var level = _history.CurrentLevel;
        var isFirst = level.CompletedAt == null;
        level.LastTryWins = true;
        if (isFirst)
        {
            level.CompletedAt = Now;
            level.Attempts = Math.Max(1, level.Attempts);
        }
        else
        {
            level.PreviousWins++;
        }

        Save();
        if (isFirst)
            TrackEvent(new LevelFirstCompletion(CurrentLevelId, (float)(Now - level.StartedAt), level.Attempts));
    }

    /// <inheritdoc cref="LevelCompleted"/>
    /// <param name="percentCompleted">From 0 to 1.</param>
    public void LevelFailed(string reason, float? percentCompleted, Dictionary<string, object?>? extra)
    {
        if (percentCompleted is < 0 or > 1)
            Log.Warning("percentCompleted value is out of range (0-1). Please correct this value.");
        TrackEvent(new LevelFailed(CurrentLevelId, reason, percentCompleted) { ExtraParameters = extra });
    }

    /// <summary>Only the first start of a step is told, and only its first end.</summary>
    public void TutorialStepStarted(int stepId)
    {
        _history.CurrentStepId = stepId;
        if (_history.CurrentStep.StartedAt != null)
            return;

        _history.CurrentStep.StartedAt = Now;
        Save();
        TrackEvent(new TutorialStepStarted(stepId, Now));
    }

    /// <summary>Ends the step begun last.</summary>
    public void TutorialStepCompleted()
    {
        var step = _history.CurrentStep;
        if (step.CompletedAt != null)
            return;

        step.CompletedAt = Now;
        Save();
        TrackEvent(new TutorialStepComplete(_history.CurrentStepId, (float)(step.CompletedAt - step.StartedAt ?? 0)));
    }

    public void TutorialStepFailed() => TrackEvent(new TutorialStepFailed(_history.CurrentStepId));

    public void GameEnded() => TrackEvent(new Checkpoint(CurrentLevelId, "game_ended"));

    public void MissionStarted(string missionId, Dictionary<string, object?>? extra) =>
        TrackEvent(new MissionStarted(CurrentLevelId, missionId) { ExtraParameters = extra });

    public void MissionCompleted(string missionId, string? reward, Dictionary<string, object?>? extra) =>
        TrackEvent(new MissionCompleted(CurrentLevelId, missionId, reward) { ExtraParameters = extra });

    public void MissionFailed(string missionId, Dictionary<string, object?>? extra) =>
        TrackEvent(new MissionFailed(CurrentLevelId, missionId) { ExtraParameters = extra });

    public void MainMenuLoaded() => TrackEvent(new MainMenuLoaded(Now));

    public void GameplayStarted() => TrackEvent(new GameplayStarted(Now));

    public void MenuOpened(string menuName) => TrackEvent(new MenuOpened(menuName));

    public void MenuClosed(string menuName, Dictionary<string, object?>? extra) =>
        TrackEvent(new MenuClosed(menuName) { ExtraParameters = extra });

    public void ItemObtained(string itemId, int itemLevel, FlowReason reason, string? reference, Dictionary<string, object?>? extra) =>
        TrackEvent(new ItemObtained(itemId, itemLevel, reason, ReferenceFor(reason, reference)) { ExtraParameters = extra });

    public void ItemUpgraded(string itemId, int itemLevel, FlowReason reason, string? reference, Dictionary<string, object?>? extra) =>
        TrackEvent(new ItemUpgraded(itemId, itemLevel, reason, ReferenceFor(reason, reference)) { ExtraParameters = extra });

    public void ItemConsumed(string itemId, int itemLevel, FlowReason reason, string? reference) =>
        TrackEvent(new ItemConsumed(itemId, itemLevel, reason, ReferenceFor(reason, reference)));

    public void ResourceFlowEvent(
        ResourceFlowType flowType, string currency, float flowAmount, float finalAmount, string itemType, string? itemId,
        FlowReason reason, string? reference, Dictionary<string, object?>? extra)
    {
        if (flowAmount < 0)
        {
            Log.Error("flowAmount cannot be negative. If you want to track subtraction transaction, "
                + "please use ResourceFlowType.Sink with absolute flowAmount.");
            return;
        }

        TrackEvent(new ResourceFlow(
            currency, finalAmount, flowType, reason, flowAmount, ReferenceFor(reason, reference), itemType, itemId) { ExtraParameters = extra });
    }

    public void RewardedAdSuggested(string placementName) => TrackEvent(new RewardedAdSuggested(placementName, CurrentLevelId));

    public void IAPSuggested(string popupName, string productId) => TrackEvent(new IAPSuggested(popupName, productId));

    private void Report(AnalyticsEvent news)
    {
        if (!Config.Read<AnalyticsSamplingConfig>().Includes(news.EventName, identifiers.PelicoGamesId))
            return;

        var data = news.GetData();
        if (LiveOpsEnvironment != null)
            data["liveops_env"] = LiveOpsEnvironment;
        _log.Write(Target, news.EventName, data, news.Category, news.EventId);
    }

    private string? ReferenceFor(FlowReason reason, string? reference) => reason switch
    {
        FlowReason.RewardedVideoAd => LastPlacements.GetValueOrDefault(AdType.RewardedVideo, ""),
        FlowReason.InterstitialAd => LastPlacements.GetValueOrDefault(AdType.Interstitial, ""),
        FlowReason.Progression => reference,
        FlowReason.Other => reference ?? "Other",
        _ => "",
    };

    private void Save() => _history.Write(preferences);
}
