namespace TobHelper;

/// <summary>The numbers are stored in saved games. There is no 2.</summary>
public enum CurrencyType
{
    Undefined = 0,

    /// <summary>The money of one battle.</summary>
    Coin = 1,

    /// <summary>Replaces watching an ad.</summary>
    SkipIts = 3,
    SeedToken = 4,
    Tool = 5,
    Gem = 6,
    ArtifactKey = 7,
    BoardToken = 8,
    RuneKey = 9,
    Fertilizer = 10,
    DefenseCoin = 11,
    DefenseDiamond = 12,
}
