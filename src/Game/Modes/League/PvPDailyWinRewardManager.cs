namespace Sproutmere;

/// <summary>At midnight all begins anew, and what was not claimed is gone.</summary>
public sealed class PvPDailyWinRewardManager(PvPLeagueRepository repository, RewardManager rewards, IStorage storage, Clock clock) : DailyWinTrack(rewards)
{
    public override float RemainingTime => DateTimeUtilities.GetRemainingTimeToEndOfDay();

    protected override IReadOnlyList<RewardData> WrittenRewards => repository.DailyWinRewards;

    protected override ResourceInfo Source => ResourceInfo.Source(ResourceFrom.PvPDailyWin, "PvPDailyWinReward");

    protected override DailyWinRewardStorage Today
    {
        get
        {
            var saved = storage.Data.pvp.dailyWinReward;
            if (clock.DayOf(saved.startedAt) < clock.Today)
                saved.BeginAnew(clock.UtcNow);
            return saved;
        }
    }
}
