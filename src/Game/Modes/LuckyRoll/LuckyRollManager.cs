namespace Sproutmere.LuckyRoll;

/// <summary>Whether the dice board is open.</summary>
public sealed class LuckyRollManager(FeatureUnlockManager featureUnlock)
{
    public bool IsActivated => featureUnlock.IsUnlocked(GameFeature.LuckyRoll);

    public int UnlockAtLevel => featureUnlock.GetUnlockLevel(GameFeature.LuckyRoll);
}
