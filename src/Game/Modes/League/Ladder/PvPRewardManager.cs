namespace Sproutmere;

/// <summary>Gives what waits on the way through a league, each step once.</summary>
public sealed class PvPRewardManager(PvPLeagueRepository leagues, RewardManager rewards, IStorage storage)
{
    private static readonly ResourceInfo Source = ResourceInfo.Source(ResourceFrom.PvP, "PvPReward");

    private PvPLeagueStorage Saved => storage.Data.pvp.league;

    private PvPLeagueData League => leagues.GetLeague(Saved.current);

    /// <summary>The steps of the current league. After a fall from a higher one, all of them were claimed before.</summary>
    public IReadOnlyList<RewardState> GetLeagueRewards() =>
    [
        .. League.rewards.Select((step, index) =>
            Saved.current < Saved.progress || index <= Saved.lastClaimedIndex ? RewardState.Claimed
            : Saved.cupAmount >= step.threshHold ? RewardState.Ready
            : RewardState.ToCome),
    ];

    public bool HasAnyClaimableReward() => GetLeagueRewards().Contains(RewardState.Ready);

    /// <summary>Gives all that the player has reached in the current league.</summary>
    /// <returns>Ends when he has seen it.</returns>
    public Task ClaimAllLeagueRewards() => rewards.ClaimWithPopup(TakeSteps(), Source);

    /// <summary>
    /// Promises what the player gets for leaving the current league upwards: the steps that he has left, and the reward for its end.
    /// </summary>
    /// <returns>Nothing if he has been through this league before.</returns>
    internal List<PendingReward> PromisePromotion()
    {
        if (Saved.current < Saved.progress || Saved.lastPromotionClaimedLeague >= Saved.current)
            return [];

        Saved.lastPromotionClaimedLeague = Saved.current;
        return [.. TakeSteps().Append(League.promotionReward).Select(reward => rewards.Promise(reward, Source))];
    }

    private List<RewardData> TakeSteps()
    {
        var ready = GetLeagueRewards().Index().Where(step => step.Item == RewardState.Ready).Select(step => step.Index).ToArray();
        Saved.lastClaimedIndex = ready.LastOrDefault(Saved.lastClaimedIndex);
        return [.. ready.Select(index => League.rewards[index].reward)];
    }
}
