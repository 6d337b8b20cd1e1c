namespace Sproutmere;

/// <summary>What the collection tells about a sprinkler. Of an unknown sprinkler it is empty.</summary>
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
