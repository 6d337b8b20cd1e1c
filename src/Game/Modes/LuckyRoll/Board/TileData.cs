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

    public RewardData ResolveForLevel(int level) =>
        level >= SecondRewardStartLevel && secondReward.type != RewardType.Undefined ? secondReward : firstReward;

    internal IEnumerable<string> FindFaults()
    {
        if (!Art.Exists($"dice/tile-{rarity}".ToLowerInvariant()))
            yield return $"There is no tile for '{rarity}'.";
        if (type == TileType.Undefined)
            yield return "It needs a type.";
        if (type == TileType.Reward && !TreasuryManager.Takes(firstReward))
            yield return "The treasury only keeps currencies, seed packs and dice.";
    }
}
