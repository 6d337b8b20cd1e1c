namespace Sproutmere;

/// <summary>The features that open as the player advances. The numbers are stored in saved games.</summary>
public enum GameFeature
{
    None = 0,
    PvP = 1,
    Endless = 2,
    SprinklerScramble = 3,
    Farm = 4,
    Artifacts = 5,
    LuckyRoll = 6,
    Runes = 7,
    Pinball = 8,
    LuckyDefense = 9,
}
