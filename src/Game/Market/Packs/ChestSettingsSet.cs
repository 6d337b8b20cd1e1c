namespace Sproutmere;

/// <summary>A seed pack as rewards, the shop and saved games name it, in a version for each economy group.</summary>
public sealed class ChestSettingsSet(string id, params IReadOnlyList<ChestSettings> settings)
{
    public string Id => id;

    public ChestSettings GetSettings() => settings[0];

    public Rarity GetRarity() => settings[0].rarity;
}
