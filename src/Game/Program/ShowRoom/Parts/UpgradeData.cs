namespace TobHelper;

/// <summary>Something that can be bought again and again: what each level brings and costs.</summary>
public sealed record UpgradeData
{
    public UpgradeType upgradeType { get; init; }
    public string title { get; init; }

    /// <summary>A picture of content/art.</summary>
    public string icon { get; init; }

    public UpgradeValueRangeData upgradeValueRangeData { get; init; }
    public UpgradePriceRangeData UpgradePriceRangeData { get; init; }

    /// <summary>Whether there is a last level, <see cref="maxValue"/>.</summary>
    public bool max { get; init; }
    public int maxValue { get; init; }
}

/// <summary>What levels bring, from the second one on.</summary>
public sealed record UpgradeValueRangeData
{
    /// <summary>Each level adds its value to what was there, in place of replacing it.</summary>
    public bool isAddToExistingValue { get; init; }

    public float startValue { get; init; }
    public IReadOnlyList<ValueRange> valueRanges { get; init; } = [];
}

/// <summary>What levels cost, from the second one on.</summary>
public sealed record UpgradePriceRangeData
{
    public IReadOnlyList<ValueRange> priceRanges { get; init; } = [];
}
