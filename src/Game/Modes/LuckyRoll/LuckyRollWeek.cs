namespace Sproutmere.LuckyRoll;

/// <summary>
/// The time for which rolls add up and the limits of the token shop hold. The next week begins on the day on which the player finds the
/// last one over.
/// </summary>
public sealed class LuckyRollWeek(LuckyRollSettings settings, IStorage storage, SignalBus signalBus, Clock clock) : IInitializable, ITickable
{
    /// <summary>Until the next one.</summary>
    public float RemainingSeconds => (float)clock.TimeUntil(Saved.rewardResetStartedAt.AddDays(settings.RewardResetDay)).TotalSeconds;

    private LuckyRollStorage Saved => storage.Data.luckyRoll;

    public void Initialize() => BeginNextIfOver();

    public void Tick()
    {
        if (clock.IsNewSecond)
            BeginNextIfOver();
    }

    private void BeginNextIfOver()
    {
        if (RemainingSeconds > 0)
            return;

        (Saved.rewardResetStartedAt, Saved.diceRewardStorage, Saved.luckyRollShopStorage) = (clock.Today, new(), new());
        storage.Save(true);
        signalBus.Fire(new LuckyRollWeekStartedSignal());
    }
}
