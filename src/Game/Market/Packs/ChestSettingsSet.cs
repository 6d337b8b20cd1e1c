namespace Sproutmere;

/// <summary>A seed pack as rewards, the shop and saved games name it, in a version for each economy group.</summary>
public sealed class ChestSettingsSet(string id, params IReadOnlyList<ChestSettings> settings)
{
    public string Id => id;

    /// <summary>One for each economy group.</summary>
    public IReadOnlyList<ChestSettings> Versions => settings;

    /// <summary>What the player gets. Groups without a version of their own share the first.</summary>
    public ChestSettings GetSettings() => settings.ElementAtOrDefault(EconomyConfigProvider.Instance.EconomyGroup) ?? settings[0];

    public Rarity GetRarity() => settings[0].rarity;
}
