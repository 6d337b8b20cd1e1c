namespace TobTutorial;

/// <summary>A lesson before a wave. It ends when the fight begins.</summary>
public abstract class BattleTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private ChapterManager _chapterManager;
    private PlaceableSelectionPopup _offer;
    private bool _isConstructing;

    protected int PlayerLevel => _chapterManager.EndlessLevelIndex;

    protected override bool CanBegin => _offer.Shown && PopupManager.Instance.Front == _offer;

    protected override bool StaysInScene => true;

    protected override bool IsOver => !_isConstructing;

    public void ConstructForBattle(ChapterManager chapterManager, PlaceableSelectionPopup offer) =>
        (_chapterManager, _offer) = (chapterManager, offer);

    /// <param name="wave">From 0.</param>
    protected abstract bool IsMoment(int wave);

    protected override void OnCreated() => SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        _isConstructing = signal.state == WaveState.Constructing;
        if (_isConstructing && IsMoment(signal.index))
            StartTutorialChain();
    }
}

/// <param name="wave">From 0.</param>
public sealed class WaveTutorialChain(string id, int level, int wave, params TutorialStep[] steps) : BattleTutorialChain(id, steps)
{
    protected override bool IsMoment(int present) => present == wave && PlayerLevel == level;
}

/// <summary>
/// What sparks do, the best rule of the game: told after the first merge that sends some out, and pointed out on the plots that they
/// have reached.
/// </summary>
public sealed class SparksTutorialChain(string id, SparksTutorialStep step) : BattleTutorialChain(id, step)
{
    // Whoever began the fight too soon hears it before the next one.
    protected override bool IsMoment(int wave) => step.HasPlots;

    protected override void OnCreated()
    {
        base.OnCreated();
        SignalBus.Subscribe<PlantMergeSignal>(OnMerged);
    }

    private void OnMerged(PlantMergeSignal signal)
    {
        step.Follow(signal.mergedPlant);
        if (step.HasPlots)
            StartTutorialChain();
    }
}

/// <summary>Teaches a tool in the level that unlocks it.</summary>
public abstract class ToolTutorialChain<T>(string id, params TutorialStep[] steps) : BattleTutorialChain(id, steps) where T : ToolSettings
{
    private T _settings;

    public void Construct(T settings) => _settings = settings;

    protected override bool IsMoment(int wave) => wave == _settings.showWave - 1 && PlayerLevel == _settings.unlockLevel;
}

public sealed class HammerTutorialChain(string id, params TutorialStep[] steps) : ToolTutorialChain<HammerSettings>(id, steps);

public sealed class ShovelTutorialChain(string id, params TutorialStep[] steps) : ToolTutorialChain<ShovelSettings>(id, steps);

/// <summary>Explains on a page what is new in a level. Each level has a record of its own.</summary>
public sealed class FullscreenBlockerTutorialChain(string id) : BattleTutorialChain(id, new FullscreenBlockerTutorialStep())
{
    private SlotTutorialSettings _settings;

    public void Construct(SlotTutorialSettings settings) => _settings = settings;

    protected override bool IsMoment(int wave)
    {
        SaveId = $"{Id}{PlayerLevel}";
        return _settings.Find(PlayerLevel) != null;
    }
}
