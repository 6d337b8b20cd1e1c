using Newtonsoft.Json;

namespace TobHelper;

/// <summary>The configuration for code that gets no services, and single values by their keys.</summary>
public sealed class RemoteConfigService(
    EconomyConfigProvider economyConfig, GameplayConfigProvider gameplayConfig, UpgradeCostsConfigProvider upgradeCostsConfig,
    SegmentationConfigProvider segmentationConfig, SideModesConfigProvider sideModesConfig, DvrDatabase variables)
{
    public static RemoteConfigService Instance => GameLoop.Current.Persistent.Services.Get<RemoteConfigService>();

    public EconomyConfigProvider EconomyConfig => economyConfig;
    public GameplayConfigProvider GameplayConfig => gameplayConfig;
    public UpgradeCostsConfigProvider UpgradeCostsConfig => upgradeCostsConfig;
    public SegmentationConfigProvider SegmentationConfig => segmentationConfig;
    public SideModesConfigProvider SideModesConfig => sideModesConfig;
    internal DvrDatabase Variables => variables;

    /// <summary>Not before the services of the game are there. Until then, everything below gives its default.</summary>
    public static bool IsAvailable() => GameLoop.Current.Persistent != null;

    /// <summary>What live-ops has under this key, or else the default. The same goes for those below.</summary>
    public static int GetInt(string key, int defaultValue) =>
        IsAvailable() ? Instance.Variables.Ints.Get(key, defaultValue) : defaultValue;

    public static float GetFloat(string key, float defaultValue) =>
        IsAvailable() ? (float)Instance.Variables.Doubles.Get(key, defaultValue) : defaultValue;

    public static string GetString(string key, string defaultValue) =>
        IsAvailable() ? Instance.Variables.Strings.Get(key, defaultValue) : defaultValue;

    public static T GetJson<T>(string key, T defaultValue) where T : class
    {
        try
        {
            return GetString(key, null) is { } text ? Json.Read<T>(text) ?? defaultValue : defaultValue;
        }
        catch (JsonException fault)
        {
            Log.Warning($"The live value {key} is no {typeof(T).Name}: {fault.Message}");
            return defaultValue;
        }
    }
}
