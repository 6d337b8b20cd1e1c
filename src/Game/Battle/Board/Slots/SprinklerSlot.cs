namespace Sproutmere;

/// <summary>
/// The middle of a board. Its sprinkler turns in the fight and waters one sector after the other, as far as the pipes reach;
/// each further sprinkler of the same kind extends them by a ring. Where a board has several, they share one body, and their pipes
/// begin in different directions.
/// </summary>
public sealed class SprinklerSlot : Slot
{
    internal const float RestingRotation = BoardShape.SectorDegrees / 2; // looks along the last sector

    private VFXManager _effects;
    private Randomness _random;
    private SprinklerSlotHandler _mechanism;
    private readonly ReachRing _reach = new();
    private PlaceableSettings _startSettings;
    private bool _startFromDeck;
    private int _startPipeLevel = 1;
    private float _restingRotation = RestingRotation;
    private int _sector = -1; // watered last
    private bool _isPaused;

    public override PlaceableType Type => PlaceableType.Sprinkler;

    /// <summary>How many rings the pipes reach.</summary>
    public int PipeCount { get; private set; }

    /// <summary>Degrees by which the sprinkler is turned, from 0 to 360.</summary>
    public float Rotation
    {
        get;
        set => field = (value % 360 + 360) % 360;
    } = RestingRotation;

    /// <summary>Whether the body that all sprinklers of the board share is that of this one.</summary>
    internal bool HasBody { get; private init; }

    public PlaceableSprinkler Sprinkler => (PlaceableSprinkler)SlottedPlaceable;

    protected override AudioType PlacementSound => AudioType.AddSprinkler;

    private bool IsTurning => TakesDrops && SlottedPlaceable.Exists()
        && SlotsManager.WaveState == WaveState.Playing && !_isPaused && !BaseController.IsDestroyed;

    public void Construct(VFXManager effects, Randomness random)
    {
        _effects = effects;
        _random = random;
    }

    /// <summary>Sets the sprinkler at the start of the level, and its reach.</summary>
    public void SetupStartData(PlaceableSettings settings, int pipeLevel)
    {
        (_startFromDeck, _startSettings, _startPipeLevel) = (false, settings, pipeLevel);
    }

    /// <summary>Chooses any sprinkler of the player's deck.</summary>
    public void SetupStartDataFromDeck(int pipeLevel) => (_startFromDeck, _startPipeLevel) = (true, pipeLevel);

    public override void Initialize()
    {
        if (_startFromDeck)
            _startSettings = PickFromDeck();
        if (_startSettings == null)
            return;

        for (var i = 0; i < Math.Min(_startPipeLevel, SlotsManager.GetMaxRing()); i++)
            Place(PlaceableFactory.Create(_startSettings), playSound: false);
    }

    /// <summary>Whether the pipes reach the last ring, so that no further sprinkler can be added.</summary>
    public override bool IsOccupied() => base.IsOccupied() && PipeCount >= SlotsManager.GetMaxRing();

    public override bool CanPlace(Placeable placeable) => CanPlaceSettings(placeable.Settings);

    public override bool CanPlaceSettings(PlaceableSettings settings) =>
        !BaseController.IsDestroyed
        && settings.type == PlaceableType.Sprinkler
        && !IsOccupied()
        && (!SlottedPlaceable.Exists() || SlottedPlaceable.Settings == settings);

    public override void Place(Placeable placeable, bool playSound)
    {
        placeable.Placed(this);
        PipeCount++;
        if (SlottedPlaceable.Exists())
            SlottedPlaceable.Object.Destroy();

        SlottedPlaceable = placeable;
        placeable.Transform.LocalPoint = Vector2.Zero;
        Contents.Add(placeable.Object);
        Sprinkler.ActivatePipe(PipeCount);
        _mechanism.SprinklerPlaced(PipeCount, placeable.Settings.sprinklerType);
        ItemPlaced(playSound);
        _effects.PlayParticle("splash", Transform.Point);
    }

    /// <summary>Sprinklers only grow by being placed, not by merges.</summary>
    public override bool TryMerge(PlaceableSettings settings, bool withNeighbors) => false;

    public override float DistanceTo(Vector2 point) => Sprinkler?.Figure.DistanceTo(point) ?? float.MaxValue;

    public override void SetIndicatorState(bool state, Placeable placeable) => _reach.IsOffered = state || IsMeant;

    public override void ShowPlacementIndicator(Placeable placeable)
    {
        if (TakesDrops && CanPlace(placeable))
            _reach.Rings = PipeCount + 1;
    }

    public override void ResetPlacementIndicator() => _reach.Rings = 0;

    public override SlotSaveData GetSaveData() => FillSaveData(new SprinklerSlotSaveData { pipeLenght = PipeCount });

    public override void LoadSaveData(SlotSaveData saveData)
    {
        if (saveData is not SprinklerSlotSaveData data)
            return;

        TakesDrops = data.isActive;
        PipeCount = 0;
        var pipes = Math.Min(data.pipeLenght, SlotsManager.GetMaxRing());
        if (pipes < 1 || data.placeableData?.FindSettings(Repository) is not { type: PlaceableType.Sprinkler } settings)
            return;

        PipeCount = pipes - 1;
        Place(PlaceableFactory.Create(settings), playSound: false);
    }

    internal static SprinklerSlot Build(SlotsManager board, SprinklerSlotHandler mechanism, int index)
    {
        var rest = RestingRotation + index * 360f / SlotsManager.SprinklerSlotsInDuel + (board.IsOpponents ? 180 : 0);
        var slot = new SprinklerSlot { SlotsManager = board, _mechanism = mechanism, HasBody = index == 0, _restingRotation = rest, Rotation = rest };
        board.Object.Add(new SceneObject($"SprinklerSlot_{index}").With(slot.Contents).Also(slot._reach).Also(slot));
        return slot;
    }

    protected override void OnCreated()
    {
        SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        SignalBus.Subscribe<StageEndedSignal>(_ => TakesDrops = false);
        SignalBus.Subscribe<GameStateSignal>(signal => TakesDrops &= signal.state == GameState.Playing);
        SignalBus.Subscribe<GameplayPauseSignal>(signal => _isPaused = signal.IsPaused);
    }

    protected override void OnUpdate()
    {
        if (!IsTurning)
            return;

        Sprinkler.Turn(this);
        var sector = SlotsManager.GetSlotIndexForAngle(Rotation);
        if (sector != _sector)
            Water(sector);
    }

    protected override void OnEmptied() => PipeCount = 0;

    // All plants in the sector get water for as long as the sprinkler takes to cross it.
    private void Water(int sector)
    {
        _sector = sector;
        var speed = MathF.Abs(Sprinkler.Stats.GetCurrentValue(StatType.RotationSpeed));
        if (speed == 0)
            return;

        var seconds = BoardShape.SectorDegrees / speed;
        var amount = Sprinkler.Stats.GetCurrentValue(StatType.WaterAmount);
        foreach (var slot in SlotsManager.GetPlantSlotsForAngle(Rotation, PipeCount))
        {
            slot.ShowWatered(seconds);
            if (slot.SlottedPlaceable.Exists())
                ((PlaceablePlant)slot.SlottedPlaceable).AddWithTime(seconds, amount * slot.GetWaterModifier() / seconds);
        }
    }

    // Blades are too strong a gift.
    private PlaceableSettings PickFromDeck()
    {
        var deck = DeckManager.GetAllPlaceables(DeckType.Sprinkler);
        if (deck is not { Count: > 0 })
        {
            TobLogger.LogAlways("SprinklerSlot.OnGameStateChanged: settings null ya da boş."); // the settings are missing or empty
            return null;
        }

        var candidates = deck.Where(settings => settings != null && settings.sprinklerType != SprinklerType.Bladed).ToArray();
        if (candidates.Length > 0)
            return _random.Pick(candidates);

        TobLogger.LogAlways("SprinklerSlot.OnGameStateChanged: uygun sprinkler setting bulunamadı."); // no sprinkler fits
        return null;
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state == WaveState.Constructing)
            Rotation = _restingRotation;
    }
}
