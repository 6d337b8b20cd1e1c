namespace Sproutmere.LuckyRoll;

/// <summary>
/// Counts the rolls of a week, which bring more dice, and begins the next week: on the day on which the player comes back after the end
/// of the last one.
/// </summary>
public sealed class DiceProgress(LuckyRollSettings settings, RewardManager rewardManager, IStorage storage, SignalBus signalBus, Clock clock)
    : IInitializable, ITickable
{
    public IReadOnlyList<DiceProgressRewardData> Milestones => settings.Dice.Milestones;

    public int Count => Saved.diceProgressCount;

    /// <summary>Until the next week begins.</summary>
    public float RemainingSeconds => (float)(Saved.rewardResetStartedAt.AddDays(settings.Dice.RewardResetDay) - clock.Now).TotalSeconds;

    private DiceProgressRewardStorage Saved => storage.Data.luckyRoll.diceRewardStorage;

    public void Initialize() => BeginWeekIfOver();

    public void Tick()
    {
        if (clock.IsNewSecond)
            BeginWeekIfOver();
    }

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

    private void BeginWeekIfOver()
    {
        if (RemainingSeconds > 0)
            return;

        storage.Data.luckyRoll.diceRewardStorage = new() { rewardResetStartedAt = clock.Today };
        storage.Save(true);
        signalBus.Fire(new LuckyRollWeekStartedSignal());
    }
}
