namespace Sproutmere;

/// <summary>The names of rarities, as keys of their texts.</summary>
public static class LocalizedRarity
{
    public static LocalizationKey GetLocalizedRarity(Rarity rarity) => rarity switch
    {
        Rarity.Uncommon => LocalizationKey.uncommon,
        Rarity.Rare => LocalizationKey.rare,
        Rarity.Epic => LocalizationKey.epic,
        Rarity.Legendary => LocalizationKey.legendary,
        Rarity.Mythical => LocalizationKey.mhytical,
        _ => LocalizationKey.common,
    };

    public static LocalizationKey GetLocalizedPerkRarity(PerkRarity rarity) => rarity switch
    {
        PerkRarity.Uncommon => LocalizationKey.uncommon,
        PerkRarity.Rare => LocalizationKey.rare,
        PerkRarity.Epic => LocalizationKey.epic,
        PerkRarity.Legendary => LocalizationKey.legendary,
        PerkRarity.Mythical => LocalizationKey.mhytical,
        _ => LocalizationKey.common,
    };

    public static LocalizationKey GetLocalizedPackRarity(Rarity rarity) => rarity switch
    {
        Rarity.Common => LocalizationKey.common_pack,
        Rarity.Uncommon => LocalizationKey.uncommon_pack,
        Rarity.Rare => LocalizationKey.rare_pack,
        Rarity.Epic => LocalizationKey.epic_pack,
        Rarity.Legendary => LocalizationKey.legendary_pack,
        Rarity.Mythical => LocalizationKey.mythical_pack,
        _ => LocalizationKey.common,
    };

    /// <summary>Several cards: "Rare Heroes". Many languages bend the word for the rarity, so each text is whole.</summary>
    public static LocalizationKey GetLocalizedCards(PlaceableType kind, Rarity rarity) => (kind, rarity) switch
    {
        (PlaceableType.Sprinkler, Rarity.Uncommon) => LocalizationKey.uncommon_sprinklers,
        (PlaceableType.Sprinkler, Rarity.Rare) => LocalizationKey.rare_sprinklers,
        (PlaceableType.Sprinkler, Rarity.Epic) => LocalizationKey.epic_sprinklers,
        (PlaceableType.Sprinkler, Rarity.Legendary) => LocalizationKey.legendary_sprinklers,
        (PlaceableType.Sprinkler, Rarity.Mythical) => LocalizationKey.mythical_sprinklers,
        (PlaceableType.Sprinkler, _) => LocalizationKey.common_sprinklers,
        (_, Rarity.Uncommon) => LocalizationKey.uncommon_heroes,
        (_, Rarity.Rare) => LocalizationKey.rare_heroes,
        (_, Rarity.Epic) => LocalizationKey.epic_heroes,
        (_, Rarity.Legendary) => LocalizationKey.legendary_heroes,
        (_, Rarity.Mythical) => LocalizationKey.mythical_heroes,
        _ => LocalizationKey.common_heroes,
    };
}
