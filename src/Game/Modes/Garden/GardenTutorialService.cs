namespace Sproutmere.Garden;

/// <summary>
/// What is different in the garden while it is being explained: the first plant costs nothing, is thirsty at once, and is ripe
/// as soon as it got its water. Until then only the vase of the lesson opens.
/// </summary>
public sealed class GardenTutorialService(IStorage storage, Clock clock)
{
    public const int TutorialGrowthDurationMinutes = 10;

    private const int TutorialWaterNeedDelaySeconds = 2;
    private const int TutorialGrowthCompletionDelaySeconds = 4; // after its water

    public bool IsGardenTutorialActive { get; set; }

    /// <summary>The vase that the player is to open.</summary>
    public VaseIndex ShownVase { get; set; }

    /// <summary>Whether the plant of the lesson stands in the garden, also before the lesson goes on.</summary>
    public bool IsPlanted => storage.Data.garden.plant.saves.Exists(IsTutorialPlantSave);

    /// <summary>The plant of the lesson, or null.</summary>
    public PlantSaveData Plant => IsGardenTutorialActive ? storage.Data.garden.plant.saves.Find(IsTutorialPlantSave) : null;

    /// <summary>Whether nobody needs to water it any more: it had its water, became ripe without it, or is gone.</summary>
    public bool IsThirstOver => Plant is null or { isFirstWaterCompleted: true } or { isGrowthCompleted: true };

    /// <summary>Whether the player may plant something in a vase.</summary>
    public bool CanOpenPlantPopup(VaseIndex vaseIndex) => !IsGardenTutorialActive || ShownVase == vaseIndex;

    /// <summary>Whether the next plant will be that of the lesson.</summary>
    public bool ShouldOverrideFirstPlant() => IsGardenTutorialActive && Plant == null;

    public void ApplyTutorialPlantOverrides(PlantSaveData save)
    {
        (save.seedCost, save.growthDurationHours) = (0, 0);
        save.growthEndsAt = save.plantedAt.AddMinutes(TutorialGrowthDurationMinutes);
        save.firstWaterRequestRatio = TutorialWaterNeedDelaySeconds / (TutorialGrowthDurationMinutes * 60f);
        save.sprayRequestRatio = save.secondWaterRequestRatio = 1;
        save.isSprayCompleted = save.isSecondWaterCompleted = save.areNeedRequestsInitialized = true;
    }

    public bool IsTutorialPlant(PlantSaveData save) => IsGardenTutorialActive && IsTutorialPlantSave(save);

    /// <summary>Whether the plant of the lesson has its water and will be ripe in a moment.</summary>
    public bool IsWatered(PlantSaveData save) => IsTutorialPlant(save) && save.isFirstWaterCompleted;

    /// <summary>Whether the plant of the lesson asks for this care. It may have it however much was used today.</summary>
    public bool HasActiveTutorialNeed(PlantNeedType needType) =>
        needType == PlantNeedType.Water && Plant?.GetNeedPhase(clock.UtcNow) == PlantNeedPhase.FirstWater;

    public bool CanUseTutorialNeed(VaseIndex vaseIndex, PlantNeedType needType) =>
        HasActiveTutorialNeed(needType) && Plant.vaseIndex == vaseIndex;

    public bool TryApplyTutorialWater(PlantSaveData save)
    {
        if (!CanUseTutorialNeed(save.vaseIndex, PlantNeedType.Water))
            return false;

        save.isFirstWaterCompleted = true;
        save.appliedCareCount++;
        save.growthEndsAt = clock.UtcNow.AddSeconds(TutorialGrowthCompletionDelaySeconds);
        return true;
    }

    // All others grow for whole hours.
    private static bool IsTutorialPlantSave(PlantSaveData save) => save.isPlanted && save.growthDurationHours == 0;
}
