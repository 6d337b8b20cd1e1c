namespace Sproutmere;

/// <summary>What the collection tells about a sprinkler. Of an unknown sprinkler it is empty.</summary>
public readonly record struct SprinklerInfo
{
    public SprinklerType type { get; init; }
    public Rarity rarity { get; init; }
    public LocalizationKey title { get; init; }

    /// <summary>The numbers in its description.</summary>
    public IReadOnlyList<StatType> skillStats { get; init; }

    public LocalizationKey skillDescriptionKey { get; init; }

    /// <summary>From this world on packs may hold its first card.</summary>
    public int unlockWorld { get; init; }

    public int unlockLevel { get; init; }
}
