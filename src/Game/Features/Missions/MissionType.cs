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
}
