namespace Sproutmere;

public enum Rarity
{
    Undefined = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
    Uncommon = 4,
    Legendary = 5,
    Mythical = 6,
    Fake1 = 999,
    Fake2 = 1000,
}
