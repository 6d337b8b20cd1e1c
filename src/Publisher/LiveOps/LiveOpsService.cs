using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Pelico.Sdk.LiveOps;

/// <summary>
/// What the publisher's dashboard has for this player: groups of variables, trials and segments. The game begins with what this computer
/// knows of them, and hears of changes once the service has answered.
/// </summary>
public sealed class LiveOpsService : IDisposable
{
    private static readonly Logger Logger = new("LiveOps");

    private readonly LiveOpsClient _liveOpsClient;
    private readonly CachedLiveOpsClient _cachedLiveOpsClient;
    private readonly bool _hasServer;
    private readonly Dictionary<string, object> _pendingAttributes = [];
    private readonly CancellationTokenSource _running = new();
    private readonly HashSet<JToken> _refused = new(ReferenceEqualityComparer.Instance); // values that make no sense to the game
    private ILookup<string?, ConfigGroup> _groups = Array.Empty<ConfigGroup>().ToLookup(group => group.Id);
    private bool _firstConfigFetched;

    /// <param name="server">Without one, nobody is asked.</param>
    public LiveOpsService(GameLoop loop, LiveOpsClientConfig? server = null)
    {
        server ??= new();
        _hasServer = server.Address != null;
        if (!_hasServer && server.LiveOpsHost != "")
            Logger.LogError($"{server.LiveOpsHost} is no https address, so live values stay as they are.");
        _liveOpsClient = new(server);
        _cachedLiveOpsClient = new(_liveOpsClient, new(loop.Folders.Data), server);
    }

    /// <summary>There are other groups, or other content in them.</summary>
    public event Action? ConfigUpdated;

    public event Action? SegmentationInfoUpdated;

    /// <inheritdoc cref="LiveOpsClient.RequestCompleted"/>
    public event Action<CompletedRequestInfo> RequestCompleted
    {
        add => _liveOpsClient.RequestCompleted += value;
        remove => _liveOpsClient.RequestCompleted -= value;
    }

    public IReadOnlyList<ConfigGroup> ConfigGroups
    {
        get;
        private set => (field, _groups) = (value, value.ToLookup(group => group.Id));
    } = [];
    public ConfigGroup? GeneralConfigGroup => GetConfigGroupById(ConfigurationGroup.GeneralGroupId);
    public SegmentationInfo SegmentationInfo { get; private set; } = new([], [], "", []);
    public ConfigSource Source { get; private set; }
    public DebugOptions DebugOptions => _cachedLiveOpsClient.DebugOptions;

    /// <summary>Which of the dashboard's sets of values this build goes by.</summary>
    public string? EnvironmentName { get; private set; }

    /// <summary>Takes over the last answer that this computer knows.</summary>
    public void Initialize()
    {
        Logger.LogTrace("Starting LiveOps service initialization");
        EnvironmentName = ReadEnvironment();
        Logger.Guard("The game starts without live values.", () => UpdateValues(_cachedLiveOpsClient.Initialize()));
        Logger.LogTrace("LiveOps service initialized");
    }

    public void Dispose() => _running.Cancel();

    public ConfigGroup? GetConfigGroupById(string? id) => _groups[id].FirstOrDefault();

    public IEnumerable<ConfigGroup> GetConfigGroupsByType(string type) => ConfigGroups.Where(group => group.Type == type);

    /// <summary>Asks for the newest values. If there is no answer, the present ones stay.</summary>
    public async Task FetchConfig(string userId)
    {
        Logger.LogTrace("Starting fetching LiveOps config");
        var attributes = new Dictionary<string, object>(_pendingAttributes);
        if (!await TryFetch(userId, attributes))
            return;

        _firstConfigFetched = true;
        foreach (var sent in attributes.Where(_pendingAttributes.Contains)) // others were set again meanwhile
            _pendingAttributes.Remove(sent.Key);
    }

    /// <summary>Tells what the dashboard may sort players by. This can change their values.</summary>
    public async Task PushAttributes(string userId, IReadOnlyDictionary<string, object> attributes)
    {
        Logger.LogTrace("Starting pushing User Attributes");
        if (_firstConfigFetched)
        {
            await TryFetch(userId, attributes);
            return;
        }

        foreach (var (name, value) in attributes) // they go along with the first request
            _pendingAttributes[name] = value;
    }

    /// <summary>For listeners of <see cref="ConfigUpdated"/>: the last good value of the variable stays, also for the next start.</summary>
    internal void Refuse(JToken value) => _refused.Add(value);

    private async Task<bool> TryFetch(string userId, IReadOnlyDictionary<string, object> attributes)
    {
        if (!_hasServer)
            return false;

        try
        {
            var config = await _cachedLiveOpsClient.FetchConfig(userId, attributes, EnvironmentName, _running.Token);
            var before = _groups;
            _refused.Clear();
            UpdateValues(config);
            if (_refused.Count > 0)
            {
                ConfigGroups = [.. ConfigGroups.Select(group => Mend(group, before[group.Id].FirstOrDefault()))];
                await _cachedLiveOpsClient.Keep(config.Data with { ConfigGroups = ConfigGroups });
            }

            return true;
        }
        catch (LiveOpsRequestException fault) when (fault.InnerException is HttpRequestExecutionException reason)
        {
            if (reason.Cause is HttpRequestFailureCause.Timeout or HttpRequestFailureCause.ConnectionError)
                Logger.LogWarning($"Failed to fetch config due to network error: {reason.Message}");
            else
                Logger.LogError($"Failed to fetch config. {fault.Message} {reason.Message}");
        }
        catch (Exception fault) when (!_running.IsCancellationRequested)
        {
            Logger.LogError($"Config error: {fault.GetType().Name} {fault.Message}");
        }

        if (Source == ConfigSource.Remote)
            Source = ConfigSource.LocalCache;
        return false;
    }

    private void UpdateValues(LiveOpsConfig config)
    {
        var data = config.Data;
        Source = config.Source;
        var segmentation = new SegmentationInfo(
            data.VariantIds ?? [], data.SegmentNames ?? [], data.SegmentBitArray, data.SegmentationEventPredicates ?? []);
        if (segmentation != SegmentationInfo)
        {
            SegmentationInfo = segmentation;
            SegmentationInfoUpdated?.Invoke();
        }

        if (AreConfigGroupsDifferent(data.ConfigGroups))
        {
            ConfigGroups = data.ConfigGroups;
            ConfigUpdated?.Invoke();
        }
    }

    private ConfigGroup Mend(ConfigGroup news, ConfigGroup? before) => news.Config == null ? news : news with
    {
        Config = new(
            from variable in news.Config.Properties()
            let value = _refused.Contains(variable.Value) ? before?.Config?[variable.Name] : variable.Value
            where value != null
            select new JProperty(variable.Name, value)),
    };

    // Content that was missing can come later under the same hash.
    private bool AreConfigGroupsDifferent(IReadOnlyList<ConfigGroup> others) =>
        others.Count != ConfigGroups.Count
        || others.Any(other => GetConfigGroupById(other.Id) is not { } group
            || group.Hash != other.Hash || group.Config == null && other.Config != null);

    private static string? ReadEnvironment()
    {
        var path = Path.Combine(AppFolders.Content, "Pelico", "liveops_active_environment.json");
        try
        {
            return File.Exists(path) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(path))?.GetValueOrDefault("name") : null;
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Logger.LogError("Failed to deserialize environment from resources.", fault);
            return null;
        }
    }
}

/// <summary>Into which trials and segments the dashboard has put this player.</summary>
/// <param name="SegmentBitArray">The segments as one text, for reports.</param>
/// <param name="SegmentationEventPredicates">The events that segments are made from.</param>
public sealed record SegmentationInfo(
    IReadOnlyList<string> VariantIds, IReadOnlyList<string> SegmentNames, string SegmentBitArray,
    IReadOnlyList<AnalyticsEventPredicate> SegmentationEventPredicates)
{
    public bool Equals(SegmentationInfo? other) =>
        other != null && SegmentBitArray == other.SegmentBitArray && VariantIds.SequenceEqual(other.VariantIds)
        && SegmentNames.SequenceEqual(other.SegmentNames) && SegmentationEventPredicates.SequenceEqual(other.SegmentationEventPredicates);

    public override int GetHashCode() => HashCode.Combine(SegmentBitArray, VariantIds.Count, SegmentNames.Count);
}
