namespace Sproutmere;

/// <summary>What the collection shows about a hero. Empty for an unknown hero.</summary>
public readonly record struct SoldierInfo : ICardInfo
{
    public SoldierType type { get; init; }
    public SoldierClass @class { get; init; }
    public Rarity rarity { get; init; }
    public LocalizationKey title { get; init; }

    /// <summary>The line under the name.</summary>
    public LocalizationKey description { get; init; }

    public CardId card => type;
    public bool isPurchaseOnly { get; init; }
    public int unlockWorld { get; init; }
    public int unlockLevel { get; init; }
    public CurrencyCardCostPair unlockCostData { get; init; }

    /// <summary>The hero's level from which it uses its skill.</summary>
    public int skillLevel { get; init; }

    /// <summary>The numbers in the description of the skill.</summary>
    public IReadOnlyList<StatType> skillStats { get; init; }

    public LocalizationKey skillNameKey { get; init; }
    public LocalizationKey skillDescriptionKey { get; init; }

    /// <summary>What grows with the skill, behind a number: "popcorn damage".</summary>
    public LocalizationKey skillMiniDescriptionKey { get; init; }

    /// <summary>What its diamond form adds.</summary>
    public LocalizationKey buffDescriptionKey { get; init; }
}
