using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.LiveOps;

/// <summary>
/// Knows the newest answer of the live-ops service: from this run, from an earlier one, or the one that comes with the game. It asks only
/// for what has changed since.
/// </summary>
public sealed class CachedLiveOpsClient(LiveOpsClient client, LiveOpsResponseCache cache, LiveOpsClientConfig config)
{
    private static readonly Logger Logger = new("LiveOps");
    private static readonly string PathToDefaultConfig =
        Path.Combine(AppFolders.Content, "LiveOps", "default-response-data.json");

    // Replaced whole and never changed, so every thread sees one answer or the other.
    private volatile LiveOpsResponseData _last = new();

    public DebugOptions DebugOptions { get; } = new();

    /// <summary>Reads what is on this computer.</summary>
    public LiveOpsConfig Initialize()
    {
        var known = new LiveOpsConfig(new(), ConfigSource.None);
        if (cache.Load() is { } cached)
            known = new(cached, ConfigSource.LocalCache);
        else if (File.Exists(PathToDefaultConfig))
            known = new(Json.Read<LiveOpsResponseData>(File.ReadAllText(PathToDefaultConfig))!, ConfigSource.Embedded);
        _last = known.Data;
        return known;
    }

    /// <summary>Asks the service, beside the frame loop.</summary>
    /// <exception cref="LiveOpsRequestException">There was no answer, or none of use.</exception>
    public async Task<LiveOpsConfig> FetchConfig(
        string userId, IReadOnlyDictionary<string, object> attributes, string? environment, CancellationToken cancellation = default)
    {
        var payload = new PostConfigRequestBody
        {
            UserAgent = config.UserAgent,
            AppVersion = typeof(CachedLiveOpsClient).Assembly.GetName().Version!.ToString(3),
            TokenId = config.PelicoLabToken,
            DebugParameter = new(DebugOptions.ForceConfigRefresh, DebugOptions.ShowUserAttributesWarnings),
            // A group without content isn't held, or its content would never come.
            CurrentConfigGroups =
            [
                .. from held in _last.ConfigGroups
                where held is { Id: not null, Hash: not null, Config: not null }
                select new CurrentConfigGroup(held.Id!, held.Hash!),
            ],
            UserId = userId,
            Attributes = attributes,
            EnvironmentName = environment,
        };
        var data = await Task.Run(async () => Process(await client.GetConfig(payload, cancellation)), cancellation);
        return new(data, ConfigSource.Remote);
    }

    /// <summary>Keeps something better than what the service has said.</summary>
    public Task Keep(LiveOpsResponseData data)
    {
        _last = data;
        return Task.Run(() => cache.Save(data));
    }

    private LiveOpsResponseData Process(LiveOpsConfigResponse? response)
    {
        Logger.LogTrace("Remote config received from server");
        if (response == null)
            return _last;

        if (AppFolders.IsDevelopment && response.Warnings is { Count: > 0 } warnings)
            Logger.LogWarning($"Received the following warnings from Pelico Lab:\n{string.Join("\n", warnings)}");
        var data = LiveOpsResponseData.FromLiveOpsConfiguration(response, _last);
        _last = data;
        cache.Save(data);
        return data;
    }
}

/// <summary>An answer, and where it comes from.</summary>
public sealed record LiveOpsConfig(LiveOpsResponseData Data, ConfigSource Source);

public enum ConfigSource
{
    None = 0,

    /// <summary>Came with the game.</summary>
    Embedded = 1,

    /// <summary>From an earlier run, or from this one when the service didn't answer again.</summary>
    LocalCache = 2,

    /// <summary>The service has just given it.</summary>
    Remote = 3,
}

/// <summary>For those who set up the dashboard.</summary>
public sealed class DebugOptions
{
    public bool ForceConfigRefresh { get; set; }
    public bool ShowUserAttributesWarnings { get; set; }
}
