using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Pelico.Sdk.LiveOps;

// What the game and the live-ops service say to each other.

/// <summary>Who asks, and what he holds already.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record PostConfigRequestBody
{
    /// <summary>"ANDROID", "IOS" or "OTHER".</summary>
    public required string UserAgent { get; init; }
    public required string AppVersion { get; init; }

    /// <summary>Which game it is, as the dashboard knows it.</summary>
    public required string TokenId { get; init; }

    [JsonProperty("debug")]
    public required LiveOpsDebugParameter DebugParameter { get; init; }
    public required IReadOnlyList<CurrentConfigGroup> CurrentConfigGroups { get; init; }

    [JsonProperty("device_id")]
    public required string UserId { get; init; }

    /// <summary>What the dashboard may sort players by.</summary>
    public required IReadOnlyDictionary<string, object> Attributes { get; init; }

    [JsonProperty("environment")]
    public string? EnvironmentName { get; init; }
}

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record CurrentConfigGroup(string Id, string Hash);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record LiveOpsDebugParameter(bool ForceConfigRefresh, bool ShowValidationDetails);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record LiveOpsConfigResponse
{
    /// <summary>The trials that the player takes part in.</summary>
    public IReadOnlyList<string>? VariantIds { get; init; }
    public SegmentationConfig? Segmentation { get; init; }

    /// <summary>What the dashboard finds odd about the request.</summary>
    public IReadOnlyList<string>? Warnings { get; init; }

    [JsonProperty("config_groups")]
    public IReadOnlyList<ConfigurationGroup>? ConfigurationGroups { get; init; }
}

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record SegmentationConfig
{
    public IReadOnlyList<string>? SegmentNames { get; init; }
    public string? SegmentBitArray { get; init; }

    /// <inheritdoc cref="AnalyticsEventPredicate.Parse"/>
    public IReadOnlyList<string?>? SegmentationEventNames { get; init; }
}

/// <param name="Hash">Another one means other content.</param>
/// <param name="Configuration">Absent when it is still what the game holds.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record ConfigurationGroup(
    string? Id, string? Type, string? Hash, [property: JsonProperty("conf")] JToken? Configuration)
{
    public const string GeneralGroupId = "general";
}

/// <summary>Why the service refused. Other members than these make it something else.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), MissingMemberHandling = MissingMemberHandling.Error)]
public sealed record LiveOpsErrorResponse
{
    [JsonProperty(Required = Required.Always)]
    public required string Status { get; init; }
    public string? Message { get; init; }
}
