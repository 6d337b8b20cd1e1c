using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Explains the pause signs of the plants when the field is full of heroes for the first time.</summary>
public sealed class RestingPlantsHint(StageManager stageManager, IStorage storage, SignalBus signalBus) : IInitializable, ITickable
{
    private Toast _toast;

    // Its place belongs to the buttons of a perk or of the next wave then.
    public void Initialize()
    {
        signalBus.Subscribe<GameplayPauseSignal>(_ => _toast?.Leave());
        signalBus.Subscribe<WaveStateSignal>(_ => _toast?.Leave());
    }

    public void Tick()
    {
        var told = storage.Data.tutorial;
        if (told.restingPlantsHintShown || stageManager.ActiveStage is not { IsRunning: true, CanSpawnPlants: false })
            return;

        told.restingPlantsHintShown = true;
        _toast = Toast.ShowAside(LocalizationService.Get(plants_rest_info));
    }
}
