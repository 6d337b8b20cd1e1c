namespace Sproutmere;

public enum PerkRarity
{
    None = -1,
    Common = 0,
    Rare = 1,
    Epic = 2,
    Legendary = 3,
    Uncommon = 4,
    Mythical = 5,
}
