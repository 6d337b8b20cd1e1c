namespace Sproutmere;

/// <summary>
/// Helps an idle player: lets the plants glow that can be merged, one kind after the
/// other. If there are none, an event tells other classes, which may point at something else.
/// </summary>
public sealed class MergeHintManager(SignalBus signalBus, GameLoop loop) : IInitializable, ITickable
{
    // Seconds of game time
    private const float InactivityTime = 2;
    private const float GroupCycleTime = 4;
    private const float CheckMergeableTime = 1; // after a drop

    private readonly List<SlotsManager> _boards = [];
    private List<PlaceablePlant[]> _groups = []; // largest first
    private int _shownGroup;
    private double _lastSwitch;
    private double _lastInput;
    private double? _nextCheck;
    private bool _isConstructing;
    private bool _needsHints = true;

    /// <summary>Shortly after a drop, there is nothing left to merge.</summary>
    public event Action NothingToMerge;

    /// <summary>Whether the player holds a plant or a tool, and so can't merge what stands on the boards.</summary>
    public bool IsHandFull { private get; set; }

    private double Now => loop.Time.Seconds;

    public void Initialize()
    {
        _lastInput = Now;
        signalBus.Subscribe<GameStateSignal>(_ => ClearHighlights());
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<PlaceableActivatedSignal>(OnPickedUp);
        signalBus.Subscribe<PlaceableDroppedSignal>(OnDropped);
    }

    public void AddSlotManager(SlotsManager board) => _boards.Add(board);

    public void RemoveSlotManager(SlotsManager board) => _boards.Remove(board);

    public void Tick()
    {
        if (!_isConstructing || IsHandFull)
            return;

        if (loop.Input.IsPressed || loop.Input.IsHeld)
        {
            _lastInput = Now;
            _needsHints = true;
            ClearHighlights();
        }
        else if (_groups.Count == 0)
        {
            if (_needsHints && Now - _lastInput > InactivityTime)
                ShowMergeHints();
        }
        else if (Now - _lastSwitch >= GroupCycleTime)
            ShowGroup((_shownGroup + 1) % _groups.Count);

        if (Now >= _nextCheck)
        {
            _nextCheck = null;
            if (!HasMergeableGroup())
                NothingToMerge?.Invoke();
        }
    }

    /// <summary>Lets the largest group of plants glow that can be merged.</summary>
    public void ShowMergeHints()
    {
        if (!_isConstructing)
            return;

        ClearHighlights();
        _needsHints = false;
        _groups = FindGroups();
        if (_groups.Count > 0)
            ShowGroup(0);
    }

    public bool HasMergeableGroup() => FindGroups().Count > 0;

    public void ClearHighlights()
    {
        if (_groups.Count == 0)
            return;

        SetGlow(_groups[_shownGroup], false);
        _groups = [];
        _shownGroup = 0;
    }

    private void ShowGroup(int group)
    {
        SetGlow(_groups[_shownGroup], false);
        SetGlow(_groups[group], true);
        _shownGroup = group;
        _lastSwitch = Now;
    }

    private List<PlaceablePlant[]> FindGroups() =>
    [
        .. from plant in _boards.SelectMany(board => board.GetPlants())
           where plant.Slot.TakesDrops // a lesson may allow only some
           group plant by (plant.Settings.soldierType, plant.Settings.mergeLevel) into same
           where same.Count() > 1 && same.Any(plant => plant.CanMerge(plant.Settings)) // from a fallen farm only to another one
           orderby same.Count() descending
           select same.ToArray(),
    ];

    private static void SetGlow(PlaceablePlant[] plants, bool glows)
    {
        foreach (var plant in plants)
        {
            if (!plant.Exists())
                continue;

            ((PlantSlot)plant.Slot).MayMerge = glows;
            if (glows)
                plant.HighlightForMerge();
            else
                plant.StopHighlightMerge();
        }
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        _isConstructing = signal.state == WaveState.Constructing;
        _lastInput = Now;
        _needsHints = _isConstructing;
        _nextCheck = null;
        ClearHighlights();
    }

    private void OnPickedUp(PlaceableActivatedSignal _)
    {
        ClearHighlights();
        IsHandFull = true;
    }

    private void OnDropped(PlaceableDroppedSignal _)
    {
        _lastInput = Now;
        (IsHandFull, _needsHints) = (false, true);
        _nextCheck = Now + CheckMergeableTime;
    }
}
