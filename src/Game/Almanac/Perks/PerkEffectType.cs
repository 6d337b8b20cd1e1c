namespace Sproutmere;

/// <summary>What a perk does. Each has one card, which comes in several rarities.</summary>
public enum PerkEffectType
{
    Undefined = 0,
    ClearBlockerExp = 5,
    ClearWaveExp = 6,
    ClearWaveCoin = 7,
    GrantInstantCoin = 8,
    GrantFreeReroll = 9,
    HealPlayerBase = 100,
    ReduceLevelRandomBlockers = 200,
    IncreaseMergeLevelRandom = 201,
    IncreaseMergeLevelLowestCharacter = 202,
    IncreaseMergeLevelHighestCharacter = 203,

    // For all heroes of one kind, until the battle ends
    IncreaseCharacterHealth = 300,
    IncreaseCharacterDamage = 301,
    IncreaseCharacterAttackSpeed = 302,
    IncreaseCharacterRange = 303,
    IncreaseCharacterAoe = 304,
    IncreaseCharacterSpecial = 305,

    IncreaseSprinklerDamage = 400,

    // Only in the endless mode
    EndlessOfferHero = 500,
    EndlessOfferSprinkler = 501,
    EndlessCoinProductionAmount = 502,
    EndlessCoinProductionSpeed = 503,
}
