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
}
