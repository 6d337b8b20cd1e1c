namespace Sproutmere;

/// <summary>A track of rewards: each win earns the next one. When the track begins anew is the mode's own rule.</summary>
public abstract class DailyWinTrack(RewardManager rewards)
{
    /// <summary>Grown with the player.</summary>
    public IReadOnlyList<RewardData> Rewards => rewards.Grow(WrittenRewards);

    public bool HasClaimable => Today.claimedIndex < Today.currentIndex;

    public bool IsAllClaimed => WrittenRewards.Count > 0 && Today.claimedIndex >= WrittenRewards.Count - 1;

    /// <summary>Whether another win earns anything.</summary>
    public bool CanRecordLevelWin => Today.currentIndex < WrittenRewards.Count - 1;

    /// <summary>Seconds until the track begins anew, if all is claimed.</summary>
    public abstract float RemainingTime { get; }

    protected abstract IReadOnlyList<RewardData> WrittenRewards { get; }

    protected abstract ResourceInfo Source { get; }

    /// <summary>The saved record, which has begun anew if its time had come.</summary>
    protected abstract DailyWinRewardStorage Today { get; }

    public RewardState GetState(int index) =>
        index <= Today.claimedIndex ? RewardState.Claimed : index <= Today.currentIndex ? RewardState.Ready : RewardState.ToCome;

    /// <summary>Whether the cell of a reward tells how much it is.</summary>
    public virtual bool ShowsAmount(int index) => true;

    /// <summary>The caller saves.</summary>
    public void RecordLevelWin()
    {
        if (CanRecordLevelWin)
            Today.currentIndex++;
    }

    /// <summary>Gives all that was earned.</summary>
    /// <returns>Ends when the player has seen it.</returns>
    public Task Claim()
    {
        var earned = Rewards.Take((Today.claimedIndex + 1)..(Today.currentIndex + 1)).ToArray();
        Today.claimedIndex = Today.currentIndex;
        OnClaimed();
        return rewards.ClaimWithPopup(earned, Source);
    }

    protected virtual void OnClaimed() { }
}

public sealed class DailyWinRewardStorage
{
    /// <summary>The last reward that was earned.</summary>
    public int currentIndex = -1;
    public int claimedIndex = -1;

    /// <summary>The moment from which the mode knows when to begin anew.</summary>
    public DateTime startedAt;

    /// <param name="start">What the mode remembers of it.</param>
    public void BeginAnew(DateTime start) => (startedAt, currentIndex, claimedIndex) = (start, -1, -1);
}
