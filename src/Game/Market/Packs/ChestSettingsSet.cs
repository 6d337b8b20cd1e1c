namespace Sproutmere;

/// <summary>A seed pack under the name that rewards, the shop and saved games use, with a version for each economy group.</summary>
public sealed class ChestSettingsSet(string id, params IReadOnlyList<ChestSettings> settings)
{
    public string Id => id;

    /// <summary>One for each economy group.</summary>
    public IReadOnlyList<ChestSettings> Versions => settings;

    /// <summary>The version for the player's group. Groups without a version of their own get the first one.</summary>
    public ChestSettings GetSettings() => settings.ElementAtOrDefault(RemoteConfigService.Instance.EconomyConfig.EconomyGroup) ?? settings[0];

    public Rarity GetRarity() => settings[0].rarity;
}
