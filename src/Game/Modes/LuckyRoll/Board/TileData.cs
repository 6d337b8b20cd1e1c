namespace Sproutmere.LuckyRoll;

public enum TileType
{
    Undefined = 0,
    Reward = 1, // goes into the treasury
    Multiplier = 2, // empties the treasury into the player's pocket
    Direction = 3, // leads straight on and up in turn
}

/// <summary>A tile of the board, as designers lay it.</summary>
public sealed record TileData
{
    /// <summary>The player's level from which tiles hold their second reward.</summary>
    private const int SecondRewardStartLevel = 30;

    public TileType type { get; init; }

    /// <summary>Its colour.</summary>
    public Rarity rarity { get; init; }

    public RewardData firstReward { get; init; }

    /// <summary>Undefined if it is the same as the first.</summary>
    public RewardData secondReward { get; init; }

    /// <summary>Its colour with the second reward. Undefined if it is the same.</summary>
    public Rarity secondRarity { get; init; }

    /// <summary>The tile as this player sees it: what it holds for him is its first reward.</summary>
    public TileData ResolveForLevel(int level) => level < SecondRewardStartLevel ? this : this with
    {
        firstReward = secondReward.type == RewardType.Undefined ? firstReward : secondReward,
        rarity = secondRarity == Rarity.Undefined ? rarity : secondRarity,
    };

    internal IEnumerable<string> FindFaults()
    {
        foreach (var colour in new[] { rarity, ResolveForLevel(SecondRewardStartLevel).rarity }.Distinct())
        {
            if (!Art.Exists($"dice/tile-{colour}".ToLowerInvariant()))
                yield return $"There is no tile for '{colour}'.";
        }

        if (type == TileType.Undefined)
            yield return "It needs a type.";
        if (type == TileType.Reward && !TreasuryManager.Takes(firstReward))
            yield return "The treasury only keeps currencies, seed packs and dice.";
    }
}
