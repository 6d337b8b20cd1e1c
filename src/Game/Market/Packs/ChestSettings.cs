namespace Sproutmere;

/// <summary>Which factors of the remote settings apply to what a seed pack holds.</summary>
public enum RewardScalingGroup
{
    None = 0,
    LevelPack = 1,
    StorePack = 2,
}

/// <summary>One kind of seed pack: how it looks and what may be inside.</summary>
public sealed record ChestSettings
{
    /// <summary>The name of its set.</summary>
    public string id { get; init; } = "";

    public Rarity rarity { get; init; }

    /// <summary>Spreads cards over their heroes one by one; otherwise evenly.</summary>
    public bool randomSplitCards { get; init; }

    public RewardScalingGroup scalingGroup { get; init; }

    /// <summary>All possible contents, in the order in which they are drawn.</summary>
    public IReadOnlyList<ChestRewardData> rewards { get; init; } = [];

    public ChestBonusSettings bonusSettings { get; init; } = new();
}

/// <param name="dropChance">Percent, independent of the other drops.</param>
public sealed record ChestRewardData(RewardData reward, float dropChance);
