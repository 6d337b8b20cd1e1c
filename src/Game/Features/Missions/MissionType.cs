namespace Sproutmere;

/// <summary>What a mission asks for. The numbers are stored in saved games.</summary>
public enum MissionType
{
    Undefined = 0,
    UpgradeHeroes = 10,
    UpgradeDifferentHeroes = 11,
    KillEnemiesWithGivenHero = 12,
    PlayWithNewHeroes = 13,
    UpgradeSprinklers = 20,
    UseDifferentSprinklers = 21,
    KillEnemiesWithSprinklers = 22,
    CompleteLevels = 30,
    CompleteBossWaves = 31,
    KillEnemies = 32,
    StartFightXTimes = 33,
    CompleteWaves = 34,
    RemoveBlockers = 40,
    CollectSeedTokens = 41,
    OpenSeedPacks = 42,
    PlayWithRangedAndMeleeHeroes = 50,
    UseSameClassHeroes = 51,
    ConsecutiveWins = 52,
    PlayForXMinutes = 53,
    SelectPerkCards = 54,
    LoginXTimes = 55,
    CompleteDailyMissions = 56,
    PlayPvPMatches = 70,
    WinPvPMatches = 71,
    AdvancePvPLeague = 72,
    WinPvPMatchesInARow = 73,

    // Dice
    RollDice = 100,
    RollDefaultDice = 101,
    RollGoldenDice = 102,

    // One mode or place
    KillEnemiesOnCampaign = 110,
    KillBossesOnCampaign = 111,
    KillEnemiesOnEndless = 112,
    KillBossesOnEndless = 113,
    KillEnemiesOnSprinklerScramble = 114,
    KillBossesOnSprinklerScramble = 115,
    PlayEndless = 120,
    PlaySprinklerScramble = 121,
    ArtifactDig = 130,
    ArtifactUpgrade = 131,
    FarmUseFertilizer = 150,
    FarmCollectHarvest = 151,
    WatchAds = 300,
}
