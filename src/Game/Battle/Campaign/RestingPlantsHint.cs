using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Explains the pause signs of the plants when the field is full of heroes for the first time.</summary>
public sealed class RestingPlantsHint(StageManager stageManager, IStorage storage) : ITickable
{
    public void Tick()
    {
        var told = storage.Data.tutorial;
        if (told.restingPlantsHintShown || stageManager.ActiveStage is not { IsRunning: true, CanSpawnPlants: false })
            return;

        told.restingPlantsHintShown = true;
        Toast.ShowAside(LocalizationService.Get(plants_rest_info));
    }
}
