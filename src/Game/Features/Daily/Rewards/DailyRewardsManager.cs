namespace Sproutmere;

/// <summary>Gives a reward a day, one after another. Whoever stays away for some days goes on where he was.</summary>
public sealed class DailyRewardsManager(
    DailyRewardsSettings settings, ChapterManager chapterManager, RewardManager rewardManager, IStorage storage, GameLoop loop)
    : IInitializable, ITickable
{
    private const float SecondsToSeeCheck = 0.5f;

    private static readonly TimeSpan Interval = TimeSpan.FromDays(1);

    public IReadOnlyList<RewardData> Rewards => rewardManager.Grow(settings.Rewards);

    public int ActivateLevel => settings.DailyRewardsActivationLevel;

    public bool Activated => chapterManager.EndlessLevelIndex >= ActivateLevel;

    /// <inheritdoc cref="DailyRewardsStorage.currentDay"/>
    public int CurrentDay => Saved.currentDay;

    /// <summary>Until the next reward.</summary>
    public TimeSpan Countdown => Saved.claimedAt + Interval - loop.Clock.UtcNow;

    public bool IsRewardReady => Countdown <= TimeSpan.Zero;

    private DailyRewardsStorage Saved => storage.Data.dailyRewards;

    /// <summary>A day outside the list is brought back to its nearest end.</summary>
    public void Initialize() => Saved.currentDay = Math.Clamp(CurrentDay, 1, settings.Rewards.Count + 1);

    public void Tick()
    {
        if (CurrentDay > settings.Rewards.Count && IsRewardReady)
            Saved.currentDay = 1;
    }

    /// <param name="isDoubled">The player has watched an ad for it.</param>
    /// <returns>Ends when the player has seen the reward.</returns>
    public Task Claim(bool isDoubled)
    {
        if (!IsRewardReady)
            return Task.CompletedTask;

        var reward = Rewards[CurrentDay - 1];
        (Saved.currentDay, Saved.claimedAt) = (CurrentDay + 1, loop.Clock.UtcNow);
        return rewardManager.ClaimWithPopup(
            [isDoubled ? reward.Scale(2) : reward], ResourceInfo.Source(ResourceFrom.DailyRewards, "DailyRewardClaim"),
            after: loop.Waits.Seconds(SecondsToSeeCheck));
    }

    /// <summary>For developers, as the next two: the calendar begins anew, and its first reward is ready.</summary>
    public void ResetClaims() => Offer(day: 1);

    public void DebugIncrementDay() => Offer(Math.Min(CurrentDay + 1, settings.Rewards.Count));

    /// <summary>The next reward is ready at once.</summary>
    public void ResetClaimAt() => Offer(CurrentDay);

    private void Offer(int day)
    {
        (Saved.currentDay, Saved.claimedAt) = (day, default);
        storage.SaveSoon();
    }
}
