namespace Sproutmere.LuckyDefense;

/// <summary>
/// Keeps what a battle has brought until the player is back on the map. It is saved as soon as it is earned, so nothing is lost
/// whenever the game is closed.
/// </summary>
public sealed class LuckyDefenseRewardManager(IStorage storage, RewardManager rewards)
{
    public bool HasPendingSequence => Saved.hasPendingSequence;

    private LuckyDefenseRewardStorage Saved => storage.Data.luckyDefense.rewards;

    public bool IsLevelRewardClaimed(int level) => Saved.claimedDisplayLevelRewards.Contains(level);

    /// <summary>Keeps the rewards of a battle that isn't won, in place of what was kept of it before.</summary>
    public void QueueProgressRewards(IReadOnlyList<RewardData> progress) => QueueRewards(progress, default, -1);

    /// <param name="level">The level that was won, from 0.</param>
    /// <param name="levelReward">Its own reward, which comes only once.</param>
    public void QueueLevelCompletion(IReadOnlyList<RewardData> progress, RewardData levelReward, int level) =>
        QueueRewards(progress, IsLevelRewardClaimed(level) ? default : levelReward, level);

    /// <summary>Shows what is kept and gives it. If a reward is unknown to this version of the game, all wait for one that knows it.</summary>
    /// <returns>Ends when the player has seen everything.</returns>
    public Task ShowPendingRewards()
    {
        var given = new List<RewardData>();
        foreach (var saved in Saved.pendingProgressRewardSnapshots.Append(Saved.pendingLevelRewardSnapshot).Where(saved => saved.Text != ""))
        {
            if (!RewardData.TryRead(saved.Text, out var reward))
                return Task.CompletedTask;
            given.Add(reward);
        }

        CompletePendingSequence();
        return given.Count == 0
            ? Task.CompletedTask
            : rewards.ClaimWithPopup(given, ResourceInfo.Source(ResourceFrom.lucky_defense, "LevelCompletion"));
    }

    // From here on the rewards are promised, which is saved in the same moment.
    private void CompletePendingSequence()
    {
        if (Saved.completedDisplayLevel >= 0 && !IsLevelRewardClaimed(Saved.completedDisplayLevel))
            Saved.claimedDisplayLevelRewards.Add(Saved.completedDisplayLevel);
        Keep([], default, -1);
    }

    private void QueueRewards(IReadOnlyList<RewardData> progress, RewardData levelReward, int level)
    {
        Keep(progress, levelReward, level);
        storage.SaveNow();
    }

    private void Keep(IReadOnlyList<RewardData> progress, RewardData levelReward, int level)
    {
        Saved.pendingProgressRewardSnapshots = [.. progress.Where(IsSomething).Select(reward => reward.ToText())];
        Saved.pendingLevelRewardSnapshot = IsSomething(levelReward) ? levelReward.ToText() : "";
        Saved.hasPendingSequence = Saved.pendingProgressRewardSnapshots.Count > 0 || Saved.pendingLevelRewardSnapshot.Text != "";
        Saved.completedDisplayLevel = Saved.hasPendingSequence ? level : -1;
    }

    private static bool IsSomething(RewardData reward) => reward.type != RewardType.Undefined && reward.GetAmount() > 0;
}
