namespace Sproutmere.LuckyRoll;

/// <summary>What the whole game knows of the dice board: whether it is open.</summary>
public sealed class LuckyRollManager(FeatureUnlockManager featureUnlock, IStorage storage, SignalBus signalBus) : IInitializable
{
    /// <summary>The board has opened.</summary>
    public event Action Activated;

    public bool IsActivated => storage.Data.luckyRoll.isActivated || featureUnlock.IsUnlocked(GameFeature.LuckyRoll);

    public int UnlockAtLevel => featureUnlock.GetUnlockLevel(GameFeature.LuckyRoll);

    public void Initialize() => signalBus.Subscribe<FeatureUnlockedSignal>(signal =>
    {
        if (signal.feature == GameFeature.LuckyRoll)
            Activated?.Invoke();
    });
}
