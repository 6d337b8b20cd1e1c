namespace Sproutmere;

/// <summary>The numbers that all matches share.</summary>
public sealed record EndlessModeSettings
{
    // Coins
    [AtLeast(1)] public int CoinProduction { get; init; } = 3; // of each payment
    [AtLeast(0.5)] public float SecondsPerCoin { get; init; } = 3; // between two payments
    [AtLeast(0.1)] public float ShortestSecondsPerCoin { get; init; } = 0.5f; // whatever perks the player has
    [AtLeast(1)] public int CoinPerAd { get; init; } = 5;
    [AtLeast(0)] public int TotalAdAllowed { get; init; } = 3; // in a match

    /// <summary>The speed of the game while the player carries a sprinkler.</summary>
    [Between(0.1, 1)] public float TimeScaleWhenSprinkler { get; init; } = 0.5f;

    // Heroes
    [AtLeast(1)] public float PlantFillAmount { get; init; } = 20; // water for one
    [AtLeast(1)] public float DiamondPlantFillAmount { get; init; } = 30;
    [AtLeast(1)] public int MaxPlantCount { get; init; } = 30; // who fight at once

    /// <summary>Pictures that run through a card of the draft.</summary>
    [AtLeast(1)] public int DraftSlotMachineCount { get; init; } = 10;

    /// <summary>From then on the clock urges the player.</summary>
    [AtLeast(0)] public float FinalCountdownSeconds { get; init; } = 10;

    /// <summary>Seconds until a hand shows a new player what to do.</summary>
    [AtLeast(0)] public float HintTimer { get; init; } = 3;

    public static EndlessModeSettings Read() => Settings.Read<EndlessModeSettings>("endless");
}
