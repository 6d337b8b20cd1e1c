using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Explains the pause signs of the plants when the field is full of heroes, until the player had time to read it. It waits for a
/// fight that goes on long enough for that.
/// </summary>
public sealed class RestingPlantsHint(StageManager stageManager, IStorage storage, SignalBus signalBus) : IInitializable, ITickable
{
    private Toast _toast;
    private bool _isFighting;
    private bool _isPaused;

    private TutorialStorage Told => storage.Data.tutorial;

    public void Initialize()
    {
        signalBus.Subscribe<WaveStateSignal>(signal => _isFighting = signal.state == WaveState.Playing);
        signalBus.Subscribe<GameplayPauseSignal>(signal => _isPaused = signal.IsPaused);
    }

    public void Tick()
    {
        if (!_isFighting || _isPaused)
            _toast?.Leave(); // its place belongs to the buttons of a perk or of the next wave
        else if (!Told.restingPlantsHintShown && !_toast.Exists()
            && stageManager.ActiveStage is StageController { IsRunning: true, CanSpawnPlants: false, HasLastGroupCome: false })
        {
            _toast = Toast.ShowAside(LocalizationService.Get(plants_rest_info), onRead: () => Told.restingPlantsHintShown = true);
        }
    }
}
