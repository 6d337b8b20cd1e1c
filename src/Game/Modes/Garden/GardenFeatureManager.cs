namespace Sproutmere.Garden;

/// <summary>What the menu knows of the garden: whether it is open, and whether something waits there.</summary>
public sealed class GardenFeatureManager(
    GardenSettings settings, IStorage storage, Clock clock, ChapterManager chapterManager, CurrencyManager currencyManager,
    FeatureUnlockManager featureUnlock)
{
    private const GameFeature Feature = GameFeature.Farm; // opens both

    public bool IsUnlocked => featureUnlock.IsUnlocked(Feature);

    /// <summary>The player has been there.</summary>
    public bool IsVisited => Saved.seed.isInitialized;

    public int UnlockAtLevel => featureUnlock.GetUnlockLevel(Feature);

    public bool HasNotification => IsUnlocked && (HasPlantThatWaits() || HasVaseToUnlock() || HasFreeSun());

    private GardenStorage Saved => storage.Data.garden;

    private bool HasPlantThatWaits() => Saved.plant.saves.Exists(plant =>
        plant.isPlanted && (plant.growthEndsAt <= clock.UtcNow || plant.GetNeedPhase(clock.UtcNow) != PlantNeedPhase.None));

    /// <summary>Only the next vase counts: one that the player can't pay yet is no news.</summary>
    private bool HasVaseToUnlock()
    {
        var next = settings.Vases.All.FirstOrDefault(vase =>
            !Saved.vase.Get(vase.vaseIndex).isUnlocked && chapterManager.EndlessLevelIndex >= vase.requiredLevel);
        return next != null && (!next.CostsGems || currencyManager.Has(CurrencyType.Gem, next.requiredGemAmount));
    }

    private bool HasFreeSun() =>
        Saved.plant.saves.Exists(plant => plant.IsGrowingAt(clock.UtcNow)) && Saved.sun.GetUses(clock) < settings.Care.SunDailyUsageLimit;
}
