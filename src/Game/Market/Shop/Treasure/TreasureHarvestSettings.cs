namespace Sproutmere;

/// <summary>Gems for ads, and more for those who come back.</summary>
public sealed record TreasureHarvestSettings
{
    public Currency RewardPerWatch { get; init; } = new(CurrencyType.Gem, 2);

    /// <summary>After <see cref="Goal"/> ads.</summary>
    public Currency RewardFinal { get; init; } = new(CurrencyType.Gem, 15);

    [AtLeast(1)] public int Goal { get; init; } = 5;

    /// <summary>From one ad to the next.</summary>
    [AtLeast(0)] public int RefreshMinutes { get; init; } = 120;
}
