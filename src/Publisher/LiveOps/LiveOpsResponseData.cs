using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Pelico.Sdk.LiveOps;

/// <summary>An answer of the live-ops service as the game keeps it. The answer that comes with the game is written alike.</summary>
public sealed record LiveOpsResponseData
{
    // In a file, null can stand for an empty list.
    public IReadOnlyList<string>? VariantIds { get; init; } = [];
    public IReadOnlyList<string>? SegmentNames { get; init; } = [];
    public string SegmentBitArray { get; init; } = "";
    public IReadOnlyList<AnalyticsEventPredicate>? SegmentationEventPredicates { get; init; } = [];
    public IReadOnlyList<ConfigGroup> ConfigGroups
    {
        get => field ?? (ConfigHash == null || Config == null ? []
            : [new(ConfigurationGroup.GeneralGroupId, ConfigHash, "general", Config)]);
        init;
    }

    // Older files have nothing but the general group.
    [JsonProperty] private string? ConfigHash { get; init; }
    [JsonProperty] private JObject? Config { get; init; }

    /// <param name="held">Has the content of groups that haven't changed since.</param>
    public static LiveOpsResponseData FromLiveOpsConfiguration(LiveOpsConfigResponse response, LiveOpsResponseData held)
    {
        var groups = response.ConfigurationGroups ?? throw new FormatException("The answer has no groups.");
        var known = held.ConfigGroups.ToLookup(group => group.Id);
        var segmentation = response.Segmentation ?? new();
        return new()
        {
            VariantIds = response.VariantIds ?? [],
            SegmentNames = segmentation.SegmentNames ?? [],
            SegmentBitArray = segmentation.SegmentBitArray ?? "",
            SegmentationEventPredicates =
            [
                .. from name in segmentation.SegmentationEventNames ?? []
                let predicate = AnalyticsEventPredicate.Parse(name)
                where predicate != null
                select predicate,
            ],
            ConfigGroups = [.. groups.Select(Complete)],
        };

        // What has no content of use stays as it was, with its old hash, so that the content can still come.
        ConfigGroup Complete(ConfigurationGroup group) =>
            (group.Configuration is JObject ? null : known[group.Id].FirstOrDefault())
            ?? new(group.Id, group.Hash, group.Type, group.Configuration as JObject);
    }
}

/// <summary>A set of variables that apply together.</summary>
/// <param name="Type">Groups of one type can make up a list.</param>
/// <param name="Config">The variables by their names; null as long as they are not known.</param>
public sealed record ConfigGroup(string? Id, string? Hash, string? Type, JObject? Config);

/// <summary>Selects events by name and category; "*" stands for any.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record AnalyticsEventPredicate(string EventName, string CategoryName = "*")
{
    /// <summary>Reads "event" or "category:event", and gives null for anything else.</summary>
    public static AnalyticsEventPredicate? Parse(string? text) => text?.Split(':') switch
    {
        [var name] => new(name),
        [var category, var name] => new(name, category),
        _ => null,
    };

    public bool Match(string eventName, string categoryName) =>
        (EventName == "*" || EventName == eventName) && (CategoryName == "*" || CategoryName == categoryName);
}
