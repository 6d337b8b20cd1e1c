namespace Sproutmere.LuckyRoll;

/// <summary>Counts the rolls of a week, which bring more dice.</summary>
public sealed class DiceProgress(LuckyRollSettings settings, RewardManager rewardManager, IStorage storage)
{
    public IReadOnlyList<DiceProgressRewardData> Milestones => settings.Milestones;

    public int Count => Saved.diceProgressCount;

    private DiceProgressRewardStorage Saved => storage.Data.luckyRoll.diceRewardStorage;

    public bool IsClaimed(int milestone) => milestone <= Saved.diceRewardClaimedIndex;

    /// <returns>The milestones that it reaches, with their dice: they belong to the player, and wait to be shown.</returns>
    public List<(int Milestone, PendingReward Dice)> CountRoll()
    {
        Saved.diceProgressCount++;
        var reached = new List<(int, PendingReward)>();
        for (var next = Saved.diceRewardClaimedIndex + 1; next < Milestones.Count && Milestones[next].requiredAmount <= Count; next++)
        {
            Saved.diceRewardClaimedIndex = next;
            reached.Add((next, rewardManager.Promise(
                Milestones[next].reward, ResourceInfo.Source(ResourceFrom.LuckyRoll, $"ProgressDice_{next}"))));
        }

        return reached;
    }
}
