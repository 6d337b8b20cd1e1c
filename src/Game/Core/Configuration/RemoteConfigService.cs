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

    /// <summary>What live-ops has under this key, or else the default. The same goes for those below.</summary>
    public static int GetInt(string key, int defaultValue) => Instance.Variables.Ints.Get(key, defaultValue);

    public static float GetFloat(string key, float defaultValue) => (float)Instance.Variables.Doubles.Get(key, defaultValue);

    public static string GetString(string key, string defaultValue) => Instance.Variables.Strings.Get(key, defaultValue);

    public static T GetJson<T>(string key, T defaultValue) where T : class =>
        GetString(key, null) is { } text ? Json.Read<T>(text) ?? defaultValue : defaultValue;
}
