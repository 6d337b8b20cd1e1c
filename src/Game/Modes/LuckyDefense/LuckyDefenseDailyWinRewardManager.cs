namespace Sproutmere.LuckyDefense;

/// <summary>Begins anew a day after all was claimed, and waits for slower players.</summary>
public sealed class LuckyDefenseDailyWinRewardManager(LuckyDefenseSettings settings, RewardManager rewards, IStorage storage, Clock clock) : DailyWinTrack(rewards)
{
    public override float RemainingTime => Saved.startedAt == default
        ? 0
        : (float)(Saved.startedAt.AddHours(settings.DailyWinRefreshIntervalHours) - clock.UtcNow).TotalSeconds;

    protected override IReadOnlyList<RewardData> WrittenRewards { get; } = [.. settings.DailyWinRewards.Select(win => win.reward)];

    protected override ResourceInfo Source => ResourceInfo.Source(ResourceFrom.lucky_defense, "ld_daily_win");

    protected override DailyWinRewardStorage Today
    {
        get
        {
            if (Saved.startedAt != default && RemainingTime <= 0)
                Saved.BeginAnew(start: default);
            return Saved;
        }
    }

    private DailyWinRewardStorage Saved => storage.Data.luckyDefense.dailyWinReward;

    public override bool ShowsAmount(int index) => settings.DailyWinRewards[index].showAmount;

    protected override void OnClaimed()
    {
        if (IsAllClaimed)
            Saved.startedAt = clock.UtcNow;
    }
}
