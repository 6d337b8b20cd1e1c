using System.Text;

namespace PelicoGames.PelicoNest;

/// <summary>
/// Something that the publisher is told. An event and its values take their names from the record, written like_this.
/// </summary>
/// <param name="Category">One of <see cref="EventCategory"/>, or a new one.</param>
public abstract record AnalyticsEvent(string Category)
{
    public string EventId { get; } = $"{Guid.NewGuid():N}";

    public virtual string EventName => ToUnderscoreCase(GetType().Name);

    /// <summary>Additional values of the sender. They replace values with the same name.</summary>
    public Dictionary<string, object?>? ExtraParameters { get; init; }

    public virtual Dictionary<string, object?> GetData()
    {
        var data = GetType().GetProperties()
            .Where(property => property.GetMethod!.GetBaseDefinition().DeclaringType != typeof(AnalyticsEvent))
            .ToDictionary(property => ToUnderscoreCase(property.Name), property => property.GetValue(this));
        foreach (var (name, value) in ExtraParameters ?? [])
            data[name] = value;
        return data;
    }

    /// <summary>"IAPSuggested" becomes "iap_suggested".</summary>
    public static string ToUnderscoreCase(string text)
    {
        var result = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var isWordStart = i > 0 && char.IsUpper(text[i])
                && (char.IsLower(text[i - 1]) || char.IsLetter(text[i - 1]) && i + 1 < text.Length && char.IsLower(text[i + 1]));
            if (isWordStart)
                result.Append('_');
            result.Append(char.ToLowerInvariant(text[i]));
        }

        return $"{result}";
    }
}

public static class EventCategory
{
    public const string Progression = "progression_event";
    public const string Session = "session_event";
    public const string Custom = "custom_event";
    public const string Ad = "ad_event";
    public const string Purchase = "iap_event";
    public const string Item = "item_event";
    public const string Resource = "resource_event";
}

// Times are seconds of play, over all runs of the game.

public sealed record LevelStarted(int LevelId) : AnalyticsEvent(EventCategory.Progression);

public sealed record LevelCompleted(int LevelId) : AnalyticsEvent(EventCategory.Progression);

/// <param name="PercentCompleted">From 0 to 1.</param>
public sealed record LevelFailed(int LevelId, string Reason, float? PercentCompleted) : AnalyticsEvent(EventCategory.Progression);

public sealed record LevelFirstCompletion(int LevelId, float LevelDuration, int Attempts) : AnalyticsEvent(EventCategory.Progression);

public sealed record Checkpoint(int LevelId, string CheckpointId) : AnalyticsEvent(EventCategory.Progression);

public sealed record MissionStarted(int LevelId, string MissionId) : AnalyticsEvent(EventCategory.Progression);

public sealed record MissionFailed(int LevelId, string MissionId) : AnalyticsEvent(EventCategory.Progression);

public sealed record MissionCompleted(int LevelId, string MissionId, string? Reward) : AnalyticsEvent(EventCategory.Progression);

public sealed record TutorialStepStarted(int TutorialStep, float GameplayTime) : AnalyticsEvent(EventCategory.Progression);

public sealed record TutorialStepComplete(int TutorialStep, float StepDuration) : AnalyticsEvent(EventCategory.Progression);

public sealed record TutorialStepFailed(int TutorialStep) : AnalyticsEvent(EventCategory.Progression);

public sealed record MainMenuLoaded(float TotalGameplaySeconds) : AnalyticsEvent(EventCategory.Session);

public sealed record GameplayStarted(float TotalGameplaySeconds) : AnalyticsEvent(EventCategory.Session);

public sealed record LiveOpsRequest(string Path, float Seconds, string? Error) : AnalyticsEvent(EventCategory.Session);

public sealed record MenuOpened(string MenuName) : AnalyticsEvent(EventCategory.Session);

public sealed record MenuClosed(string MenuName) : AnalyticsEvent(EventCategory.Session);

public sealed record ItemObtained(string ItemId, int ItemLevel, FlowReason Reason, string? Reference) : AnalyticsEvent(EventCategory.Item);

public sealed record ItemUpgraded(string ItemId, int ItemLevel, FlowReason Reason, string? Reference) : AnalyticsEvent(EventCategory.Item);

public sealed record ItemConsumed(string ItemId, int ItemLevel, FlowReason Reason, string? Reference) : AnalyticsEvent(EventCategory.Item);

/// <param name="FlowAmount">Never negative.</param>
public sealed record ResourceFlow(
    string Currency, float FinalAmount, ResourceFlowType FlowType, FlowReason FlowReason, float FlowAmount, string? Reference,
    string ItemType, string? ItemId) : AnalyticsEvent(EventCategory.Resource);

public sealed record RewardedAdSuggested(string PlacementName, int LevelId) : AnalyticsEvent(EventCategory.Ad)
{
    public string AdType => "rewarded_video";
    public string RewardedAdName => PlacementName;
}

public sealed record IAPSuggested(string PopupName, string ProductId) : AnalyticsEvent(EventCategory.Purchase);

/// <summary>For what has no record of its own.</summary>
public sealed record CustomEvent(string Name, Dictionary<string, object?> Parameters) : AnalyticsEvent(EventCategory.Custom)
{
    public override string EventName => ToUnderscoreCase(Name);

    public override Dictionary<string, object?> GetData()
    {
        var data = new Dictionary<string, object?>();
        foreach (var (name, value) in Parameters)
            data[ToUnderscoreCase(name)] = value;
        return data;
    }
}

public enum ResourceFlowType
{
    Undefined = 0,
    Source = 1,
    Sink = 2,
}

/// <summary>What gave or took something.</summary>
public enum FlowReason
{
    RewardedVideoAd = 0,
    InterstitialAd = 1,
    InAppPurchase = 2,
    Progression = 3,
    Obsolete = 4,
    Other = 5,
}
