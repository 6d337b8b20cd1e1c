namespace Sproutmere.LuckyRoll;

/// <summary>
/// Keeps what the pawn has landed on until it crosses a multiplier tile. Then everything but dice is promised to the player.
/// </summary>
public sealed class TreasuryManager(TileManager tiles, RewardManager rewardManager, IStorage storage, SignalBus signalBus)
{
    private const string ClaimSourceId = "LuckyRollTreasury";

    /// <summary>One of a kind, in the order in which they came.</summary>
    public IReadOnlyList<RewardData> Rewards => [.. ReadRewards()];

    private TreasuryStorage Saved => storage.Data.luckyRoll.treasuryStorage;

    public static bool Takes(RewardData reward) => reward.type is RewardType.Currency or RewardType.Chest or RewardType.Dice;

    /// <returns>What lies on the tile, or nothing if it holds no reward.</returns>
    public RewardData? TryStoreRewardFromTile(int tileIndex)
    {
        if (tiles.GetData(tileIndex).type != TileType.Reward)
            return null;

        var reward = tiles.GetReward(tileIndex);
        Write(RewardManager.MergeRewards([.. Rewards, reward]));
        return reward;
    }

    /// <summary>Empties the treasury. The rewards belong to the player from now on, and wait to be shown.</summary>
    public List<PendingReward> QueueRewardsForMovementEnd()
    {
        var released = Rewards.Where(reward => reward.type != RewardType.Dice).ToList();
        if (released.Count == 0)
            return [];

        Write(Rewards.Where(reward => reward.type == RewardType.Dice));
        signalBus.Fire(new TreasuryReleasedSignal(released));
        return released.ConvertAll(reward => rewardManager.Promise(reward, ResourceInfo.Source(ResourceFrom.LuckyRoll, ClaimSourceId)));
    }

    // Rewards that the game no longer knows are gone.
    private IEnumerable<RewardData> ReadRewards()
    {
        foreach (var saved in Saved.treasuryRewards)
        {
            if (RewardData.TryRead(saved.Text, out var reward))
                yield return reward;
        }
    }

    private void Write(IEnumerable<RewardData> rewards) => Saved.treasuryRewards = [.. rewards.Select(reward => reward.ToText())];
}
