namespace Sproutmere.LuckyDefense;

/// <summary>Something that can be improved again and again until the end of the battle.</summary>
public sealed record UpgradeData
{
    public UpgradeType Type { get; init; }
    public CurrencyType CostCurrency { get; init; } = CurrencyType.DefenseCoin;
    [AtLeast(0)] public int BaseCost { get; init; }
    [AtLeast(0)] public int CostInterval { get; init; } // with each level

    /// <summary>Whose damage and speed grow.</summary>
    public IReadOnlyList<Rarity> AffectedRarities { get; init; } = [];

    /// <summary>By how much, with each level.</summary>
    [AtLeast(1)] public float StatMultiplier { get; init; } = 1;

    public int GetCost(int level) => BaseCost + (level - 1) * CostInterval;
}

/// <summary>Reports call them by these names.</summary>
public enum UpgradeType
{
    Undefined = 0,
    Common_Rare = 1,
    Epic = 2,
    Legendary_Mythical = 4,

    /// <summary>Makes rare heroes more likely.</summary>
    Summon_Rate = 5,
}
