namespace Core;

/// <summary>A chest that holds runes.</summary>
public sealed record RuneChestSettings
{
    public RuneChestType type { get; init; }

    /// <summary>Only gives the chest its colour among other rewards.</summary>
    public Rarity rarity { get; init; }

    /// <summary>Between two free openings. With 0, none is free.</summary>
    [AtLeast(0)] public float freeCooldownHours { get; init; }

    /// <summary>The runes of a free opening.</summary>
    [AtLeast(1)] public int freeBatchSize { get; init; } = 1;

    /// <summary>One or two ways to buy it.</summary>
    public IReadOnlyList<RuneChestBatchOption> batchOptions { get; init; } = [];

    /// <summary>The chance of each rarity, in percent.</summary>
    public IReadOnlyDictionary<Rarity, float> drops { get; init; } = new Dictionary<Rarity, float>();

    /// <summary>The same for runes of one category or tier. All chances together make 100.</summary>
    public IReadOnlyList<RuneDrop> finerDrops { get; init; } = [];

    public IReadOnlyList<RuneDrop> AllDrops => [.. drops.Select(drop => new RuneDrop { grade = new(drop.Key), chance = drop.Value }), .. finerDrops];

    public bool HasFree => freeCooldownHours > 0;

    public Picture icon => Art.Get($"icons/chest/rune-{type}".ToLowerInvariant());
    public LocalizationKey titleKey => TextKey("title");
    public LocalizationKey contentsKey => TextKey("contents");

    private LocalizationKey TextKey(string part) => LocalizationService.KeyOf($"rune_chest_{type}_{part}");
}

public sealed record RuneDrop
{
    /// <summary>Undefined for any.</summary>
    public RuneCategory category { get; init; }

    public RuneGrade grade { get; init; } = new(Rarity.Common);

    /// <summary>Prefers runes that the player lacks.</summary>
    public bool fromLocked { get; init; }

    /// <summary>Percent.</summary>
    public float chance { get; init; }
}

/// <param name="batchSize">Runes.</param>
public sealed record RuneChestBatchOption(int batchSize, Currency cost) : BatchOption(batchSize, cost);
