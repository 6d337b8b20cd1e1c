namespace Sproutmere.LuckyRoll;

/// <summary>Dice for whoever comes back on another day, and more of them in a new week.</summary>
public sealed class DailyDice(LuckyRollSettings settings, LuckyRollManager luckyRoll, RewardManager rewards, IStorage storage, Clock clock)
{
    /// <summary>Whether some wait on the board.</summary>
    public bool IsWaiting => luckyRoll.IsActivated && Saved.isInitialized && Saved.lastGift < clock.Today;

    private DiceStorage Saved => storage.Data.luckyRoll.diceStorage;

    /// <summary>Shows and gives them. Until the next day, nothing more happens.</summary>
    public void Take()
    {
        if (!IsWaiting)
            return;

        Rewards week = storage.Data.luckyRoll.rewardResetStartedAt > Saved.lastGift ? settings.WeeklyDice : [];
        Saved.lastGift = clock.Today;
        rewards.ClaimWithPopup([.. settings.DailyDice, .. week], ResourceInfo.Source(ResourceFrom.LuckyRoll, "Daily"));
    }
}
