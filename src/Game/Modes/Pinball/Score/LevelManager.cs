namespace Sproutmere.Pinball;

/// <summary>
/// Counts the wheat: first that of the round, then that of all rounds, whose levels and milestones pay. What they pay is promised in
/// the moment in which it is reached, and shown at the end of the round.
/// </summary>
public sealed class LevelManager(PinballManager pinball, LevelSettings settings, RewardManager rewards, IStorage storage, SignalBus signalBus)
    : IInitializable
{
    private static readonly ResourceInfo Source = ResourceInfo.Source(ResourceFrom.Progression, "PinballLevelMilestone");

    private readonly List<PendingMilestoneReward> _pendingMilestoneRewards = [];

    public int Score => Saved.score;
    public int Level => settings.GetLevelForScore(Score);

    /// <summary>Won in this round.</summary>
    public int RoundScore => Saved.round.wheat;

    private PinballStorage Saved => pinball.PinballData;

    // Wheat may have come from elsewhere.
    public void Initialize() => CheckMilestones();

    public void AddRoundScore(int amount)
    {
        Saved.round.wheat = PinballManager.Add(Saved.round.wheat, amount);
        storage.SaveSoon();
    }

    /// <summary>Makes the round's score count for good.</summary>
    /// <returns>How much it was.</returns>
    public int BankRoundScore()
    {
        var wheat = RoundScore;
        Saved.round.wheat = 0;
        Saved.score = PinballManager.Add(Saved.score, wheat);
        CheckMilestones();
        storage.SaveSoon();
        signalBus.Fire(new RoundEndScoreBankedSignal(wheat));
        return wheat;
    }

    /// <summary>In the order in which they were reached. The caller shows and gives them.</summary>
    public IReadOnlyList<PendingMilestoneReward> CollectPendingMilestoneRewards()
    {
        var collected = _pendingMilestoneRewards.ToArray();
        _pendingMilestoneRewards.Clear();
        return collected;
    }

    private void CheckMilestones()
    {
        var (old, now) = (Saved.paidScore, Score);
        Saved.paidScore = now;
        for (var level = settings.GetLevelForScore(old); level <= settings.GetLevelForScore(now); level++)
        {
            var start = settings.GetStartScoreForLevel(level);
            foreach (var milestone in settings.GetMilestones(level))
            {
                var score = start + settings.GetPosition(milestone, level);
                if (!IsPassed(score))
                    continue;

                Promise(milestone.reward, milestone);
                TobLogger.LogAlways($"[LevelManager] Reached milestone at score {score} (Level {level}, {100 * milestone.percentage:0.##}%).");
            }

            var end = settings.GetMaxScoreForLevel(level);
            if (IsPassed(end) && Promise(settings.LevelCompletionReward, null))
                TobLogger.LogAlways($"[LevelManager] Reached Level {level} completion score {end}! Claimed global level completion reward.");
        }

        bool IsPassed(int score) => old < score && score <= now;

        bool Promise(RewardData written, LevelRewardMilestone milestone)
        {
            var reward = rewards.Grow(written);
            if (reward.type == RewardType.Undefined)
                return false;

            _pendingMilestoneRewards.Add(new(reward, rewards.Promise(reward, Source), milestone));
            return true;
        }
    }
}

/// <param name="Milestone">Null for the end of a level.</param>
public sealed record PendingMilestoneReward(RewardData Reward, PendingReward Promise, LevelRewardMilestone Milestone);
