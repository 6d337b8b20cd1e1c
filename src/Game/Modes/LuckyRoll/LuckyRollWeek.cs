namespace Sproutmere.LuckyRoll;

/// <summary>
/// The time for which rolls add up and the limits of the token shop hold. The next week begins on the day on which the player comes back
/// after the end of the last one.
/// </summary>
public sealed class LuckyRollWeek(LuckyRollSettings settings, LuckyRollManager luckyRoll, IStorage storage, SignalBus signalBus, Clock clock)
    : ITickable
{
    /// <summary>Until the next one.</summary>
    public float RemainingSeconds => (float)clock.TimeUntil(Saved.rewardResetStartedAt.AddDays(settings.RewardResetDay)).TotalSeconds;

    private LuckyRollStorage Saved => storage.Data.luckyRoll;

    public void Tick()
    {
        if (!clock.IsNewSecond || RemainingSeconds > 0 || !luckyRoll.IsActivated)
            return;

        (Saved.rewardResetStartedAt, Saved.diceRewardStorage, Saved.luckyRollShopStorage) = (clock.Today, new(), new());
        storage.SaveSoon();
        signalBus.Fire(new LuckyRollWeekStartedSignal());
    }
}
