namespace Sproutmere;

/// <summary>One place of a board on which something can stand.</summary>
public abstract class Slot : Component
{
    /// <summary>Something was put here.</summary>
    public event Action<Slot> OnPlaced;

    /// <summary>What the slot takes.</summary>
    public abstract PlaceableType Type { get; }

    /// <summary>Whether the player may put anything here; lessons keep slots closed.</summary>
    public bool TakesDrops { get; protected set; } = true;

    public Placeable SlottedPlaceable { get; protected set; }
    public SlotsManager SlotsManager { get; internal set; }
    public BaseController BaseController => SlotsManager.BaseController;

    /// <summary>The key of the slot in saved games.</summary>
    public string Id => Object.Name;

    /// <summary>Holds what stands here; the motion of a merge moves it as a whole.</summary>
    public SceneObject Contents { get; } = new("Contents");

    /// <summary>Whether a lesson is about this slot.</summary>
    protected bool IsMeant { get; private set; }

    protected abstract AudioType PlacementSound { get; }
    protected SignalBus SignalBus { get; private set; }
    protected DragDropController DragDropController { get; private set; }
    protected HapticManager HapticManager { get; private set; }
    protected PlaceableFactory PlaceableFactory { get; private set; }
    protected PlaceableSettingsRepository Repository { get; private set; }
    protected DeckManager DeckManager { get; private set; }

    public void Construct(
        SignalBus signalBus, DragDropController dragDropController, HapticManager hapticManager,
        PlaceableFactory placeableFactory, PlaceableSettingsRepository repository, DeckManager deckManager)
    {
        SignalBus = signalBus;
        DragDropController = dragDropController;
        HapticManager = hapticManager;
        PlaceableFactory = placeableFactory;
        Repository = repository;
        DeckManager = deckManager;
    }

    /// <summary>Resets the slot to the start of the level.</summary>
    public abstract void Initialize();

    public virtual bool IsBlocked() => false;

    public virtual bool IsOccupied() => SlottedPlaceable.Exists();

    /// <summary>Whether this can be placed here without a merge.</summary>
    public abstract bool CanPlace(Placeable placeable);

    /// <summary>Whether something of this kind can be placed here, or merged with what stands here.</summary>
    public abstract bool CanPlaceSettings(PlaceableSettings settings);

    /// <summary>Places something that was created for this slot.</summary>
    public abstract void Place(Placeable placeable, bool playSound);

    /// <summary>Merges something of this kind into what stands here, if they are equal.</summary>
    /// <param name="withNeighbors">Whether the merge spreads, because the player made it.</param>
    public abstract bool TryMerge(PlaceableSettings settings, bool withNeighbors);

    /// <summary>Places something of this kind here, or merges it with what stands here.</summary>
    public bool TryTake(PlaceableSettings settings)
    {
        if (!CanPlaceSettings(settings))
            return false;
        if (IsOccupied())
            return TryMerge(settings, withNeighbors: true);

        Place(PlaceableFactory.Create(settings), playSound: true);
        return true;
    }

    /// <summary>How far a point of the world is from the middle of what is seen here: 0 wherever it is painted, 1 a little beside it.</summary>
    public abstract float DistanceTo(Vector2 point);

    /// <summary>Shows during a drag whether the thing in hand can go here.</summary>
    public abstract void SetIndicatorState(bool state, Placeable placeable);

    /// <summary>Highlights the slot for a lesson.</summary>
    public void TutorialHighlightState(bool state)
    {
        IsMeant = state;
        SetIndicatorState(false, null);
        ResetPlacementIndicator();
    }

    /// <summary>The thing in hand is over the slot.</summary>
    public abstract void ShowPlacementIndicator(Placeable placeable);

    public abstract void ResetPlacementIndicator();

    public abstract SlotSaveData GetSaveData();

    /// <summary>Restores the slot from a saved stage. It has to be empty.</summary>
    public abstract void LoadSaveData(SlotSaveData saveData);

    /// <summary>Takes away what stands here.</summary>
    public void Empty()
    {
        if (!SlottedPlaceable.Exists())
            return;

        SlottedPlaceable.Object.Destroy();
        SlottedPlaceable = null;
        ShowContents();
        OnEmptied();
    }

    public void ShowContents() => Contents.Active = true;

    /// <summary>While the player has in hand what stands here.</summary>
    public void HideContents() => Contents.Active = false;

    public void SetActiveState(bool takesDrops) => TakesDrops = takesDrops;

    protected virtual void OnEmptied() { }

    protected T FillSaveData<T>(T data) where T : SlotSaveData
    {
        data.slotId = Id;
        data.placeableType = Type;
        data.isActive = TakesDrops;
        data.placeableData = SlottedPlaceable.Exists() ? new PlaceableData(SlottedPlaceable.Settings) : null;
        return data;
    }

    protected void ItemPlaced(bool playSound)
    {
        HapticManager.Vibrate(HapticType.Light);
        if (playSound)
            AudioManager.Instance.PlaySound(PlacementSound);
        OnPlaced?.Invoke(this);
    }
}
