namespace TobHelper;

/// <summary>The numbers are known to the reports.</summary>
public enum RewardType
{
    Undefined = 0,
    NoAds = 1,
    Currency = 2,
    InfiniteSkipIts = 3,

    /// <summary>Seed packs, to be opened by the player.</summary>
    Chest = 101,

    /// <summary>Some cards of a rarity.</summary>
    CardPack = 102,

    /// <summary>Cards of one hero or sprinkler.</summary>
    Cards = 103,
    UniversalCards = 104,
    SpeedUp = 105,
    Energy = 106,
    SkinVariant = 107,
    Artifact = 108,
    Dice = 109,
    Rune = 110,

    /// <summary>Some runes of a category and rarity.</summary>
    RunePack = 111,
    RuneChest = 112,
    Pinball = 113,
}
