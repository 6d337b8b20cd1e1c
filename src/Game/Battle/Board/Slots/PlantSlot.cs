using LevelEditor;

namespace Sproutmere;

/// <summary>A slot for plants: a sector of a ring, with its soil and perhaps a blocker.</summary>
public partial class PlantSlot : Slot
{
    private BlockerFactory _blockerFactory;
    private SlotSettings _slotSettings;
    private VFXManager _effects;
    private BlockerType _blockerType;
    private int _blockerLevel;
    private SurpriseBlockerData _surpriseData;
    private PlaceableSettings _plant;
    private bool _useDeckIfNotExist;
    private bool _isPiped;

    public override PlaceableType Type => PlaceableType.Plant;
    public RingType Ring { get; private set; }

    /// <summary>The sector, from 0 to 7.</summary>
    public int Index { get; private set; }

    public SoilData Soil { get; private set; }

    /// <summary>The present or former blocker of the slot, or null.</summary>
    public IBlocker Blocker { get; private set; }

    /// <summary>Whether its earth is free to be looked at, and special or out of reach of the pipe.</summary>
    public bool HasInfo => !IsOccupied() && !IsBlocked()
        && (Ground.Soil != SoilType.Standard || Ground.IsDusty && SlotsManager.HasWater(RingType.Inner));

    protected override AudioType PlacementSound => AudioType.Placement;

    private PlaceablePlant Plant => (PlaceablePlant)SlottedPlaceable;

    public void Construct(VFXManager effects, BlockerFactory blockerFactory, SlotSettings slotSettings)
    {
        _effects = effects;
        _blockerFactory = blockerFactory;
        _slotSettings = slotSettings;
    }

    /// <summary>Sets the blocker at the start of the level.</summary>
    public void SetBlocker(BlockerType type, int level, SurpriseBlockerData surpriseData)
    {
        _blockerType = type;
        _blockerLevel = level;
        _surpriseData = surpriseData;
    }

    /// <summary>Sets the plant at the start of the level.</summary>
    /// <param name="useDeckIfNotExist">A player without this hero in the deck gets any hero of the deck instead.</param>
    public void SetPrePlant(PlaceableSettings plant, bool useDeckIfNotExist)
    {
        _plant = plant;
        _useDeckIfNotExist = useDeckIfNotExist;
    }

    public override void Initialize()
    {
        SetUpBlocker(_blockerType, _blockerLevel);
        SetUpPrePlant(_plant, _useDeckIfNotExist);
    }

    /// <summary>Shows what a surprise has hidden.</summary>
    public void Reveal(SurpriseBlockerData surprise, PlaceableSettings plant)
    {
        SetUpBlocker(surprise.blocker, surprise.level);
        SetUpPrePlant(plant, surprise.useDeckIfNotExists);
    }

    public override bool IsBlocked() => Blocker.Exists() && Blocker.IsBlocked();

    public override bool CanPlace(Placeable placeable) => !BaseController.IsDestroyed && !IsBlocked() && !IsOccupied();

    public override bool CanPlaceSettings(PlaceableSettings settings) =>
        !BaseController.IsDestroyed && !IsBlocked() && (!IsOccupied() || SlottedPlaceable.CanMerge(settings));

    public override void Place(Placeable placeable, bool playSound)
    {
        if (IsOccupied())
        {
            placeable.Object.Destroy();
            return;
        }

        SlottedPlaceable = placeable;
        placeable.Transform.LocalPoint = Vector2.Zero;
        Contents.Add(placeable.Object);
        placeable.Placed(this);
        if (!SlotsManager.HasWater(Ring))
            Plant.WaterWarn();

        ItemPlaced(playSound);
        _effects.PlayParticle("planted", Stand.Transform.Point);
        SignalBus.Fire(new PlantPlacedSignal(Plant));
    }

    /// <summary>Tells the player what its earth does.</summary>
    public void ShowInfo() => SignalBus.Fire(new SoilInfoSignal(Ground.Soil, SlotsManager.GetSprinklerSlot(0).Sprinkler?.Settings));

    /// <summary>The factor for the water that a plant gets here.</summary>
    public float GetWaterModifier() => _slotSettings.GetWaterModifier(Soil.type);

    public override SlotSaveData GetSaveData() => FillSaveData(new PlantSlotSaveData());

    public override void LoadSaveData(SlotSaveData saveData)
    {
        if (saveData is not PlantSlotSaveData data)
            return;

        TakesDrops = data.isActive;
        _isPiped = data.isPiped;
        SetUpBlocker(data.blockerType ?? _blockerType, data.blockerLevel);
        if (IsBlocked())
            Blocker.StartLevel = data.blockerStartLevel ?? Blocker.Level;
        if (data.placeableData?.FindSettings(Repository) is { type: PlaceableType.Plant } settings)
            Place(PlaceableFactory.Create(settings), playSound: false);
    }

    protected PlantSlotSaveData FillSaveData(PlantSlotSaveData data)
    {
        data.blockerLevel = IsBlocked() ? Blocker.Level : 0;
        data.blockerStartLevel = IsBlocked() ? Blocker.StartLevel : null;
        data.blockerType = IsBlocked() ? Blocker.BlockerType : BlockerType.Undefined;
        data.isPiped = _isPiped;
        return base.FillSaveData(data);
    }

    protected override void OnCreated() => SignalBus.Subscribe<SprinklerPlacedSignal>(OnPipePlaced);

    /// <summary>Puts a blocker here, or none, in place of an older one.</summary>
    private void SetUpBlocker(BlockerType type, int level)
    {
        if (Blocker.Exists())
            Blocker.Object.Destroy();
        Blocker = null;
        if (type == BlockerType.Undefined || level < 1)
        {
            Ground.Open();
            return;
        }

        Ground.Close(type);
        Blocker = _blockerFactory.Create(type, this, level, _surpriseData);
        Blocker.OnBlockerUnlocked += OnUnlocked;
        OnClosed();
    }

    private void SetUpPrePlant(PlaceableSettings plant, bool useDeckIfNotExist)
    {
        if (plant == null)
            return;

        var isKept = !useDeckIfNotExist || DeckManager.IsActiveOnDeck(plant.soldierType);
        Place(PlaceableFactory.Create(isKept ? plant : DeckManager.GetRandomPlaceable(DeckType.Soldier)), playSound: false);
    }

    /// <summary>A blocker was put here.</summary>
    protected virtual void OnClosed() { }

    protected virtual void OnUnlocked()
    {
        Ground.PlayOpening();
        if (IsOccupied())
            Plant.BecomeFree();
    }

    private void OnPipePlaced(SprinklerPlacedSignal _)
    {
        Ground.IsDusty = !SlotsManager.HasWater(Ring); // the pipe may belong to another farm
        if (Ground.IsDusty)
            return;

        _isPiped = true;
        if (IsOccupied())
            Plant.StopWaterWarn();
    }
}
