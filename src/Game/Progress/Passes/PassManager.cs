namespace TobHelper;

/// <summary>
/// A pass: the player collects points and climbs from step to step, each of which has rewards on one or more tracks. After some
/// weeks it begins anew. Each pass has a class of its own, which says where it is kept and what brings points.
/// </summary>
public abstract class PassManager(
    PassSettings settings, RewardManager rewardManager, IStorage storage, SignalBus signalBus, Clock clock) : ITickable
{
    private int[] _thresholds;

    public IReadOnlyList<BattlePassStep> Steps => settings.steps;

    /// <inheritdoc cref="PassSettings.enableItemVfx"/>
    public bool EnableItemVfx => settings.enableItemVfx;

    public virtual IReadOnlyList<PassTrack> Tracks => [PassTrack.Free];

    /// <summary>How reports call the pass.</summary>
    protected abstract string AnalyticsPrefix { get; }

    protected abstract BattlePassStorage State { get; }

    protected abstract ResourceFrom ResourceSource { get; }

    /// <summary>Steps count their points from the beginning of the pass, not from the step before.</summary>
    protected virtual bool UsesAbsoluteXpThresholds => false;

    /// <summary>Whether the player has come far enough for the pass.</summary>
    protected abstract bool IsUnlocked { get; }

    /// <summary>Lets the season end in time, wherever the player is. The first one begins when he looks at the pass.</summary>
    public void Tick()
    {
        if (clock.IsNewSecond && IsActive() && State.cycleStartDate != default)
            RefreshCycleRemainingTime();
    }

    public bool IsActive() => settings.isEnabled && IsUnlocked;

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
    public int GetXpThreshold(int level) => (_thresholds ??= FindThresholds())[level];

    /// <summary>How many points the present step takes.</summary>
    public int GetCurrentLevelXpRequired() => GetXpThreshold(GetCurrentLevel()) - GetXpBeforeCurrentLevel();

    /// <summary>How many of them the player has.</summary>
    public int GetCurrentLevelXpProgress() => Math.Clamp(GetCurrentXp() - GetXpBeforeCurrentLevel(), 0, GetCurrentLevelXpRequired());

    /// <summary>Whether the player may have the rewards of a step.</summary>
    public virtual bool IsLevelReached(int level) => GetCurrentLevel() >= level;

    /// <summary>The player has reached the last step.</summary>
    public bool IsPassFullyCompleted() => GetCurrentLevel() == Steps.Count - 1;

    /// <summary>Whether the player has a track.</summary>
    public bool IsOpen(PassTrack track) => State.Has(track);

    /// <summary>What a step has on a track, as the player gets it.</summary>
    public Rewards GetStepTrackRewards(int level, PassTrack track)
    {
        var rewards = rewardManager.Grow(Steps[level].GetRewards(track));
        return State.GetClaimedLevels(track).Contains(level)
            ? rewards
            : [.. rewards.SelectMany(reward => IsOwned(reward) ? settings.insteadOfOwned : [reward])];
    }

    public RewardState GetRewardState(int level, PassTrack track) =>
        !IsOpen(track) ? RewardState.Locked
        : State.GetClaimedLevels(track).Contains(level) ? RewardState.Claimed
        : IsLevelReached(level) ? RewardState.Ready : RewardState.ToCome;

    public IReadOnlyList<RewardData> GetCompletionBonusRewards() => settings.completionBonusRewards;

    public RewardState GetCompletionBonusState() =>
        settings.completionBonusRewards.Count == 0 ? RewardState.ToCome
        : State.completionBonusClaimed ? RewardState.Claimed
        : IsPassFullyCompleted() ? RewardState.Ready : RewardState.Locked;

    /// <summary>The step to look at first: one with rewards that can be taken, or else the present one.</summary>
    public int GetPreferredLevel() => FindReady().Select(place => place.Level).FirstOrDefault(GetCurrentLevel());

    public bool HasUnclaimedRewards() => IsActive() && (FindReady().Any() || IsCompletionBonusReady());

    public void AddPoints(int points)
    {
        if (points < 1 || !IsActive())
            return;

        State.currentXp += points;
        PublishChange();
    }

    /// <summary>Gives the rewards of a step on one track.</summary>
    public void Claim(int level, PassTrack track)
    {
        if (IsActive() && GetRewardState(level, track) == RewardState.Ready)
            Claim([(level, track)], [], $"{AnalyticsPrefix}_{track}_{level}".ToLowerInvariant());
    }

    public void ClaimCompletionBonus()
    {
        if (IsActive() && IsCompletionBonusReady())
            Claim([], TakeCompletionBonus(), "battlepass_completion_bonus");
    }

    /// <summary>
    /// The time until the pass begins anew. If it is over, that happens now, and the rewards that the player has left wait for him in
    /// the menu.
    /// </summary>
    public TimeSpan RefreshCycleRemainingTime()
    {
        var now = clock.UtcNow;
        if (State.cycleStartDate == default)
        {
            State.cycleStartDate = now;
            storage.SaveSoon();
        }
        else if (GetTimeLeft() <= TimeSpan.Zero)
            ResetCycle();

        return GetTimeLeft();
    }

    /// <summary>The season ends now, and the player gets what he has left.</summary>
    public void ResetCycle()
    {
        var rewards = Take([.. FindReady()], IsCompletionBonusReady() ? TakeCompletionBonus() : []);
        var source = ResourceInfo.Source(ResourceSource, "battlepass_reset");
        if (settings.autoGrantOnReset)
            rewardManager.Keep(rewards, source);
        else
            rewardManager.Claim(rewards, source);
        State.Begin(clock.UtcNow, keepsTickets: !settings.resetPremiumOnCycle);
        PublishChange();
    }

    /// <summary>For developers: the same, and the tickets are gone in any case.</summary>
    public void ResetAll()
    {
        State.isPremiumPurchased = State.isUltimatePurchased = false;
        ResetCycle();
    }

    /// <summary>All that the player could take now, from the first step on.</summary>
    protected IEnumerable<(int Level, PassTrack Track)> FindReady() =>
        from level in Enumerable.Range(0, Steps.Count)
        from track in Tracks
        where GetRewardState(level, track) == RewardState.Ready
        select (level, track);

    /// <summary>Gives the rewards of these places and some others, all at once.</summary>
    /// <param name="sourceId">For reports.</param>
    protected void Claim(IReadOnlyList<(int Level, PassTrack Track)> places, IReadOnlyList<RewardData> others, string sourceId)
    {
        var rewards = Take(places, others);
        if (rewards.Count == 0)
            return;

        rewardManager.ClaimWithPopup(rewards, ResourceInfo.Source(ResourceSource, sourceId));
        PublishChange();
    }

    private List<RewardData> Take(IReadOnlyList<(int Level, PassTrack Track)> places, IReadOnlyList<RewardData> others)
    {
        List<RewardData> rewards = [.. others, .. places.SelectMany(place => GetStepTrackRewards(place.Level, place.Track))];
        foreach (var (level, track) in places)
            State.GetClaimedLevels(track).Add(level);
        return rewards;
    }

    private int GetXpBeforeCurrentLevel() => GetCurrentLevel() is > 0 and var level ? GetXpThreshold(level - 1) : 0;

    private TimeSpan GetTimeLeft()
    {
        if (settings.resetMode == BattlePassResetMode.PlayerAnchored30Days)
            return State.cycleStartDate.AddDays(settings.cycleLengthDays) - clock.UtcNow;

        var start = clock.DayOf(State.cycleStartDate);
        return clock.TimeUntil(new DateOnly(start.Year, start.Month, 1).AddMonths(1));
    }

    private bool IsOwned(RewardData reward) =>
        (reward.type is RewardType.SkinVariant or RewardType.SpeedUp or RewardType.Currency) && !rewardManager.CanUse(reward);

    private int[] FindThresholds()
    {
        var sum = 0;
        return [.. Steps.Select(step => UsesAbsoluteXpThresholds ? step.xpRequired : sum += step.xpRequired)];
    }

    private bool IsCompletionBonusReady() => GetCompletionBonusState() == RewardState.Ready;

    private IReadOnlyList<RewardData> TakeCompletionBonus()
    {
        State.completionBonusClaimed = true;
        return settings.completionBonusRewards;
    }

    private void PublishChange()
    {
        storage.SaveSoon();
        signalBus.Fire(new BattlePassSetUpdateSignal());
    }
}

/// <summary>A pass has changed: any of them.</summary>
public readonly record struct BattlePassSetUpdateSignal;
