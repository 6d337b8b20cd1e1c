namespace Sproutmere;

/// <summary>A seed pack under the name that rewards, the shop and saved games use, with a version for each economy group.</summary>
public sealed class ChestSettingsSet(string id, params IReadOnlyList<ChestSettings> settings)
{
    public string Id => id;

    /// <summary>One for each economy group. A pack that lies in another has only its name until all packs are read.</summary>
    public IReadOnlyList<ChestSettings> Versions =>
        settings.Count > 0 ? settings : ChestSettingsSetRepository.OfTheGame.GetById(id)?.Versions ?? [new()];

    /// <summary>The version for the player's group. Groups without a version of their own get the first one.</summary>
    public ChestSettings GetSettings() => Versions.ElementAtOrDefault(RemoteConfigService.Instance.EconomyConfig.EconomyGroup) ?? Versions[0];

    public Rarity GetRarity() => Versions[0].rarity;
}
