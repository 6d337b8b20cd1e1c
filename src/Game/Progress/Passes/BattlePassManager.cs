namespace TobHelper;

/// <summary>
/// A pass: the player collects points and climbs from step to step, each of which has rewards. After some weeks it begins anew.
/// Each pass has a class of its own, which says where it is kept and what brings points.
/// </summary>
public abstract class BattlePassManager(
    BattlePassSettings settings, RewardManager rewardManager, IStorage storage, SignalBus signalBus, Clock clock)
{
    public IReadOnlyList<BattlePassStep> Steps => settings.steps;

    protected abstract BattlePassStorage State { get; }

    protected abstract ResourceFrom ResourceSource { get; }

    /// <summary>Steps count their points from the beginning of the pass, not from the step before.</summary>
    protected virtual bool UsesAbsoluteXpThresholds => false;

    public virtual bool IsActive() => settings.isEnabled;

    public int GetCurrentXp() => State.currentXp;

    /// <summary>The step that the player is working on: the last one, if he is through.</summary>
    public int GetCurrentLevel()
    {
        var level = 0;
        while (level < Steps.Count - 1 && GetCurrentXp() >= GetXpThreshold(level))
            level++;
        return level;
    }

    /// <summary>The points with which a step is completed.</summary>
    public int GetXpThreshold(int level) =>
        UsesAbsoluteXpThresholds ? Steps[level].xpRequired : Steps.Take(level + 1).Sum(step => step.xpRequired);

    /// <summary>Whether the player may have the rewards of a step.</summary>
    public virtual bool IsLevelReached(int level) => GetCurrentLevel() >= level;

    public bool IsFreeRewardClaimed(int level) => State.claimedFreeLevels.Contains(level);

    public bool HasUnclaimedRewards() => IsActive() && FindUnclaimedLevels().Any();

    public void AddPoints(int points)
    {
        if (points < 1 || !IsActive())
            return;

        State.currentXp += points;
        PublishChange();
    }

    /// <summary>
    /// The time until the pass begins anew. If it is over, that happens now, and the player gets the rewards that he has left.
    /// </summary>
    public TimeSpan RefreshCycleRemainingTime()
    {
        var (now, length) = (clock.Now, TimeSpan.FromDays(settings.cycleLengthDays));
        if (State.cycleStartDate == default || State.cycleStartDate > now)
        {
            State.cycleStartDate = now;
            storage.Save(true);
        }
        else if (now - State.cycleStartDate >= length)
            ResetCycle(now);

        return State.cycleStartDate + length - now;
    }

    /// <summary>Gives the rewards of these steps, all at once.</summary>
    /// <param name="sourceId">For reports.</param>
    protected void Claim(IReadOnlyList<int> levels, string sourceId)
    {
        if (levels.Count == 0)
            return;

        State.claimedFreeLevels.AddRange(levels);
        var rewards = levels.SelectMany(level => Steps[level].freeRewards).ToList();
        rewardManager.ClaimWithPopup(rewards, ResourceInfo.Source(ResourceSource, sourceId));
        PublishChange();
    }

    protected IEnumerable<int> FindUnclaimedLevels() =>
        Enumerable.Range(0, Steps.Count).Where(level => IsLevelReached(level) && !IsFreeRewardClaimed(level));

    private void ResetCycle(DateTime now)
    {
        Claim([.. FindUnclaimedLevels()], "battlepass_reset");
        State.currentXp = 0;
        State.claimedFreeLevels.Clear();
        State.cycleStartDate = now;
        PublishChange();
    }

    private void PublishChange()
    {
        storage.Save(true);
        signalBus.Fire(new BattlePassSetUpdateSignal());
    }
}

/// <summary>A pass has changed: any of them.</summary>
public readonly record struct BattlePassSetUpdateSignal;
