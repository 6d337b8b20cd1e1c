namespace Sproutmere;

/// <summary>A free gift every few hours, and some for an ad. Twice a day all of them are there again.</summary>
public sealed class DailyGiftsManager(
    DailyGiftRVRepository repository, ChapterManager chapterManager, RewardManager rewardManager, IStorage storage, SignalBus signalBus,
    Clock clock) : ITickable
{
    public const int REWARD_COUNT = 4; // for ads

    public int ActivateLevel => repository.ActivateLevel;

    public bool IsActive => chapterManager.EndlessLevelIndex >= ActivateLevel;

    /// <inheritdoc cref="DailyGiftRVStorage.currentIndex"/>
    public int CurrentIndex => Saved.currentIndex;

    public bool HasFree => FreeRemainingTime <= TimeSpan.Zero;

    /// <summary>Until the next free gift.</summary>
    public TimeSpan FreeRemainingTime => Saved.freeClaimedAt.AddHours(repository.FreeRefreshIntervalHours) - clock.UtcNow;

    /// <summary>Until all gifts are there again.</summary>
    public TimeSpan RemainingTime => Saved.startedAt.AddHours(repository.DailyRefreshIntervalHours) - clock.UtcNow;

    private DailyGiftRVStorage Saved => storage.Data.dailyGiftRv;

    public void Tick()
    {
        if (IsActive && RemainingTime <= TimeSpan.Zero)
            Begin();
    }

    public ChainRewards GetActiveRewards() =>
        repository.GetRewards(Math.Max(ActivateLevel, Saved.level > 0 ? Saved.level : chapterManager.EndlessLevelIndex));

    /// <summary>The player sees them: whatever his level, they stay as they are until they are there again.</summary>
    public void LockActiveRewards()
    {
        if (Saved.level == 0)
            Saved.level = chapterManager.EndlessLevelIndex;
    }

    public void ClaimFree()
    {
        if (!HasFree)
            return;

        Saved.freeClaimedAt = clock.UtcNow;
        Give(GetActiveRewards().freeReward, "daily_gift_free");
    }

    /// <summary>The player has watched an ad for it.</summary>
    public void ClaimRewarded(int index)
    {
        // During the ad all gifts may have come back. Then this one is a present.
        if (index == CurrentIndex)
            Saved.currentIndex++;
        Give(GetActiveRewards().rewards[index], $"daily_gift_{index}");
    }

    private void Begin()
    {
        storage.Data.dailyGiftRv = new() { startedAt = clock.UtcNow };
        storage.SaveSoon();
        signalBus.Fire(new DailyGiftChangedSignal());
    }

    private void Give(RewardData reward, string id)
    {
        rewardManager.ClaimWithPopup(reward, ResourceInfo.Source(ResourceFrom.DailyGift, id));
        signalBus.Fire(new DailyGiftChangedSignal());
    }
}

/// <summary>The player has taken a gift, or all of them are there again.</summary>
public readonly record struct DailyGiftChangedSignal;
