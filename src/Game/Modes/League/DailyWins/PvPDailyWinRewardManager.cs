namespace Sproutmere;

/// <summary>Each win of a day earns a further reward. At midnight all begins anew, and what was not claimed is gone.</summary>
public sealed class PvPDailyWinRewardManager(PvPLeagueRepository repository, RewardManager rewards, IStorage storage, Clock clock)
{
    public IReadOnlyList<RewardData> Rewards => rewards.Grow(repository.DailyWinRewards);

    public bool HasClaimable => Today.claimedIndex < Today.currentIndex;

    public bool IsAllClaimed => Today.claimedIndex >= repository.DailyWinRewards.Count - 1;

    private PvPDailyWinRewardStorage Today
    {
        get
        {
            var saved = storage.Data.pvp.dailyWinReward;
            if (saved.startedAt != clock.Today)
                (saved.startedAt, saved.currentIndex, saved.claimedIndex) = (clock.Today, -1, -1);
            return saved;
        }
    }

    public RewardState GetState(int index) =>
        index <= Today.claimedIndex ? RewardState.Claimed : index <= Today.currentIndex ? RewardState.Ready : RewardState.ToCome;

    /// <summary>The caller saves.</summary>
    public void CountWin() => Today.currentIndex = Math.Min(Today.currentIndex + 1, repository.DailyWinRewards.Count - 1);

    /// <summary>Gives all that was earned.</summary>
    /// <returns>Ends when the player has seen it.</returns>
    public Task Claim()
    {
        var earned = Rewards.Take((Today.claimedIndex + 1)..(Today.currentIndex + 1)).ToArray();
        Today.claimedIndex = Today.currentIndex;
        return rewards.ClaimWithPopup(earned, ResourceInfo.Source(ResourceFrom.PvPDailyWin, "PvPDailyWinReward"));
    }
}

public sealed class PvPDailyWinRewardStorage
{
    /// <summary>The last reward that was earned on the day.</summary>
    public int currentIndex = -1;
    public int claimedIndex = -1;

    /// <summary>The day of the player to which it belongs.</summary>
    public DateTime startedAt;
}
