namespace Sproutmere.LuckyRoll;

/// <summary>The numbers stand in saved games.</summary>
public enum ShopItemType
{
    Undefined = 0,
    ArtifactKey = 1,
    RareHeroCard = 2,
    EpicHeroCard = 3,
    LegendaryHeroCard = 4,
    BlueEnergy = 5,
    YellowEnergy = 6,
    RareSprinklerCard = 7,
    EpicSprinklerCard = 8,
    LegendarySprinklerCard = 9,
}

/// <summary>Something that the token shop sells a few times a week.</summary>
public sealed record ShopItemData
{
    public ShopItemType type { get; init; }
    public LocalizationKey typeKey { get; init; }

    /// <summary>The colour of its card.</summary>
    public Rarity color { get; init; } = Rarity.Rare;

    /// <summary>What is left over of a whole number rounds it, a half to the next even one.</summary>
    [AtLeast(1)] public float weeklyLimit { get; init; }

    /// <summary>Board tokens.</summary>
    [AtLeast(0.01)] public float cost { get; init; }

    public RewardData reward { get; init; }

    internal int WholeLimit => (int)MathF.Round(weeklyLimit);
}
