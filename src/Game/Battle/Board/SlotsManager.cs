using LevelEditor;

namespace Sproutmere;

/// <summary>The board of one farm: its slots by ring and sector, what stands on them, and which of them belong together.</summary>
public sealed partial class SlotsManager : Component
{
    /// <summary>On each board of a battle against an opponent, around one middle.</summary>
    public const int SprinklerSlotsInDuel = 4;

    private readonly List<Slot> _slots = [];
    private readonly List<PlantSlot> _plantSlots = [];
    private readonly List<SprinklerSlot> _sprinklerSlots = [];
    private readonly List<PlaceablePlant> _plants = [];

    // Each ring is empty or complete, so that a slot stands at the place of its sector.
    private readonly List<PlantSlot>[] _rings = [[], [], []];

    private SignalBus _signalBus;
    private MergeHintManager _mergeHintManager;
    private DragDropController _dragDropController;
    private bool _canPlantsSpawn = true;

    public WaveState WaveState { get; private set; } = WaveState.Constructing;

    /// <summary>The farm to which the board belongs.</summary>
    public BaseController BaseController { get; private init; }

    public IReadOnlyList<Slot> Slots => _slots;

    /// <summary>The opponent's board in a league match, on which the player doesn't place anything.</summary>
    internal bool IsOpponents => BaseController?.IsPvPEnemy() == true;

    /// <summary>A board with its disc, its sprinkler slots and the barn of its farm, but still without slots for plants.</summary>
    /// <param name="outermost">The last of its rings.</param>
    public static SlotsManager Template(RingType outermost, BaseController barn)
    {
        var board = new SlotsManager { BaseController = barn };
        var disc = new Sprite { Picture = Art.Get($"board/disc-{(int)outermost + 1}"), Layer = BoardLayers.Disc };
        var mechanism = new SprinklerSlotHandler();
        new SceneObject("Board").With(disc.Put(scale: BoardShape.Scale), barn).Also(mechanism).Add(board);
        for (var index = 0; index < (barn.IsInDuel ? SprinklerSlotsInDuel : 1); index++)
            board.AddSlot(SprinklerSlot.Build(board, mechanism, index));
        return board;
    }

    public void Construct(SignalBus signalBus, DragDropController dragDropController, MergeHintManager mergeHintManager)
    {
        _signalBus = signalBus;
        _dragDropController = dragDropController;
        _mergeHintManager = mergeHintManager;
    }

    /// <summary>Makes the slot of a sector. Its contents are set before <see cref="Initialize"/>.</summary>
    public PlantSlot CreateSlot(RingType ring, int index, SoilData soil)
    {
        var slot = soil.type == SoilType.Upgrade ? new UpgradePlantSlot() : new PlantSlot();
        slot.Build(this, ring, index, soil);
        AddSlot(slot);
        return slot;
    }

    public void AddSlot(Slot slot)
    {
        _slots.Add(slot);
        if (slot is SprinklerSlot sprinklerSlot)
            _sprinklerSlots.Add(sprinklerSlot);
        else if (slot is PlantSlot plantSlot)
        {
            _plantSlots.Add(plantSlot);
            var ring = _rings[(int)plantSlot.Ring];
            ring.Insert(ring.TakeWhile(other => other.Index <= plantSlot.Index).Count(), plantSlot);
        }
    }

    /// <summary>Resets all slots to the start of the level.</summary>
    public void Initialize()
    {
        foreach (var slot in _slots)
        {
            slot.Empty();
            slot.Initialize();
        }
    }

    public void AddPlant(PlaceablePlant plant)
    {
        _plants.Add(plant);
        plant.SetSpawnState(_canPlantsSpawn);
    }

    public void RemovePlant(PlaceablePlant plant) => _plants.Remove(plant);

    public IReadOnlyList<PlantSlot> GetPlantSlots() => _plantSlots;

    public IReadOnlyList<SprinklerSlot> GetSprinklerSlots() => _sprinklerSlots;

    public IReadOnlyList<PlaceablePlant> Plants => _plants;

    /// <summary>The plants that no blocker holds down, without those that have just been replaced.</summary>
    public List<PlaceablePlant> GetPlants() => _plants.FindAll(plant => !plant.IsDestroyed && !plant.IsPlantBlocked());

    public List<IBlocker> GetActiveBlockers() => [.. _plantSlots.Where(slot => slot.IsBlocked()).Select(slot => slot.Blocker)];

    public PlantSlot GetPlantSlot(RingType ring, int index) => _rings[(int)ring].Find(slot => slot.Index == index);

    public PlantSlot GetEmptyPlantSlot(RingType ring) => _rings[(int)ring].Find(slot => !slot.IsOccupied());

    public bool HasEmptyPlantSlot() => _plantSlots.Exists(slot => !slot.IsOccupied() && !slot.IsBlocked());

    public SprinklerSlot GetSprinklerSlot(int index) => _sprinklerSlots[index];

    /// <summary>The slot that would take this sprinkler and has the shortest pipe, or null.</summary>
    public SprinklerSlot GetEmptySprinklerSlot(PlaceableSettings sprinkler) =>
        _sprinklerSlots.Where(slot => slot.CanPlaceSettings(sprinkler)).MinBy(slot => slot.PipeCount);

    /// <summary>The number of rings, counted to the outermost that exists.</summary>
    public int GetMaxRing() => Array.FindLastIndex(_rings, ring => ring.Count > 0) + 1;

    public bool GetHasRing(int ring) => ring >= 0 && ring < _rings.Length && _rings[ring].Count > 0;

    /// <summary>Whether any pipe reaches this ring.</summary>
    public bool HasWater(RingType ring) => _sprinklerSlots.Exists(slot => slot.PipeCount > (int)ring);

    /// <summary>A plant that sends nobody because the pipe ends at the inner ring, or null.</summary>
    public Placeable FindDryPlant() => HasWater(RingType.Middle)
        ? null
        : _plantSlots.Find(slot => slot.Ring > RingType.Inner && slot.IsOccupied() && !slot.IsBlocked())?.SlottedPlaceable;

    /// <summary>Lets the plants grow heroes, or stops them while there are enough.</summary>
    public void SetPlantsSpawnState(bool canSpawn)
    {
        _canPlantsSpawn = canSpawn;
        foreach (var plant in GetPlants())
            plant.SetSpawnState(canSpawn);
    }

    /// <summary>Sprinklers and plants have done their work until the next phase.</summary>
    public void Rest()
    {
        WaveState = WaveState.Undefined;
        Object.Get<SprinklerSlotHandler>().Hush();
        foreach (var slot in _sprinklerSlots)
            slot.Sprinkler?.Rest();
        foreach (var plant in _plants)
            plant.Deactivate();
    }

    /// <summary>The sector at which a sprinkler looks that is turned by an angle from 0 to 360.</summary>
    public static int GetSlotIndexForAngle(float angle) =>
        BoardShape.Sectors - 1 - (int)Math.Clamp(angle / BoardShape.SectorDegrees, 0, BoardShape.Sectors - 1);

    /// <summary>The slots that a pipe of this length waters, from the middle outwards.</summary>
    public List<PlantSlot> GetPlantSlotsForAngle(float angle, int pipeLength)
    {
        var sector = Turned(GetSlotIndexForAngle(angle));
        return [.. _rings.Take(pipeLength).Where(ring => ring.Count > sector).Select(ring => ring[sector])];
    }

    /// <summary>The opponent sees his board from the other side, so his sectors begin there. The same way back.</summary>
    internal int Turned(int sector) => IsOpponents ? sector ^ (BoardShape.Sectors / 2) : sector;

    /// <summary>
    /// The slots to which a merge on this one spreads. A slot that is reached from two sides is listed twice and gets two sparks.
    /// </summary>
    /// <param name="merged">The result of the merge.</param>
    public List<PlantSlot> GetMergeNeighbors(PlantSlot slot, PlaceableSettings merged) =>
    [
        .. from step in merged.SpreadSteps
           let ring = (int)slot.Ring + step.Outwards
           where GetHasRing(ring)
           select _rings[ring][(slot.Index + step.Clockwise) & (BoardShape.Sectors - 1)], // also right below 0
    ];

    /// <summary>What a saved stage keeps of the slots for plants, by their ids.</summary>
    public Dictionary<string, PlantSlotSaveData> GetPlantSlotsSaveData() =>
        _plantSlots.ToDictionary(slot => slot.Id, slot => (PlantSlotSaveData)slot.GetSaveData());

    /// <inheritdoc cref="GetPlantSlotsSaveData"/>
    public Dictionary<string, SprinklerSlotSaveData> GetSprinklerSlotsSaveData() =>
        _sprinklerSlots.ToDictionary(slot => slot.Id, slot => (SprinklerSlotSaveData)slot.GetSaveData());

    /// <summary>Restores the saved slots. All others stay empty.</summary>
    public void LoadPlantSlotsSaveData(IReadOnlyDictionary<string, PlantSlotSaveData> saved) => Load(_plantSlots, saved);

    /// <inheritdoc cref="LoadPlantSlotsSaveData"/>
    public void LoadPipeSlotsSaveData(IReadOnlyDictionary<string, SprinklerSlotSaveData> saved) => Load(_sprinklerSlots, saved);

    protected override void OnCreated()
    {
        _signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        _signalBus.Subscribe<WaveStateSignal>(signal => (WaveState, _canPlantsSpawn) = (signal.state, true));
        _signalBus.Subscribe<WaveEndedSignal>(_ => Rest());
        if (!IsOpponents)
            FollowDrags();
    }

    protected override void OnDestroyed() => LeaveDrags();

    // After the battle, no slots can be found any more.
    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing)
            return;

        _slots.Clear();
        _plantSlots.Clear();
        _sprinklerSlots.Clear();
        foreach (var ring in _rings)
            ring.Clear();
    }

    private static void Load<T>(IEnumerable<Slot> slots, IReadOnlyDictionary<string, T> saved) where T : SlotSaveData
    {
        foreach (var slot in slots)
        {
            slot.Empty();
            if (saved.TryGetValue(slot.Id, out var data))
                slot.LoadSaveData(data);
        }
    }
}
