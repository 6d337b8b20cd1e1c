namespace Sproutmere;

/// <summary>What the collection shows about a sprinkler. Empty for an unknown sprinkler.</summary>
public readonly record struct SprinklerInfo : ICardInfo
{
    public SprinklerType type { get; init; }
    public Rarity rarity { get; init; }
    public LocalizationKey title { get; init; }

    /// <summary>The numbers in its description.</summary>
    public IReadOnlyList<StatType> skillStats { get; init; }

    public LocalizationKey skillDescriptionKey { get; init; }

    public CardId card => type;
    public bool isPurchaseOnly => false;
    public int unlockWorld { get; init; }
    public int unlockLevel { get; init; }
    public CurrencyCardCostPair unlockCostData { get; init; }
}
