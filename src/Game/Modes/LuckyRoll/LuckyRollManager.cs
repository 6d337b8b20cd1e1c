namespace Sproutmere.LuckyRoll;

/// <summary>Whether the dice board is open.</summary>
public sealed class LuckyRollManager(FeatureUnlockManager featureUnlock, IStorage storage)
{
    public bool IsActivated => storage.Data.luckyRoll.isActivated || featureUnlock.IsUnlocked(GameFeature.LuckyRoll);

    public int UnlockAtLevel => featureUnlock.GetUnlockLevel(GameFeature.LuckyRoll);
}
