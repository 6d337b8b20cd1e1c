using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The player's hand on the boards: it carries what was picked from an offer or a slot, shows where it can go, and places it,
/// merges it or puts it back. Whoever taps a card instead of dragging it carries its plant until the next press. A tap on a plant
/// shows its hero, and one on free earth what the earth does.
/// </summary>
public sealed class DragDropController : Component, ISceneService
{
    public const float MAX_TAP_DISTANCE = 10; // screen units
    public const float MAX_TAP_DURATION = 0.5f; // seconds
    private const float UnsteadyHand = 60; // screen units by which a tap on a card may slip: there it can't mean anything else

    private readonly List<SlotsManager> _boards = [];
    private readonly Canvas _hand = new() { InWorld = true, IsCarried = true, Order = CanvasOrder.Hand };
    private SignalBus _signalBus;
    private PlaceableFactory _placeableFactory;
    private BattleRules _rules;
    private FloatingTextController _floatingText;
    private DragPlantPreview _dragPlantPreview;
    private Placeable _activePlaceable;
    private PlaceablePlant _outlined; // whose card is shown
    private Slot _lastIndicatedSlot;
    private Slot _cachedSlot; // from which the thing in hand was picked up
    private PlantSlot _pressedPlot; // with a plant or free, as long as the press may still be a tap
    private Vector2 _pointerDownPosition;
    private double _tapStartTime;
    private (Vector2 Point, double At) _answered; // the last press that was for what a tap had left in hand
    private bool _isCarriedLoose; // without a button held
    private bool _isInteractable = true;

    /// <summary>The thing in hand was put on a slot or merged.</summary>
    public event Action OnPlaced;

    /// <summary>The thing in hand went back to where it came from.</summary>
    public event Action OnReverted;

    /// <summary>The thing in hand is over another slot, or over none.</summary>
    public event Action OnResetIndicators;

    /// <summary>Holds all input while something on the board must not be touched.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (value && !CanPickPath) // what he has taken meanwhile may fit elsewhere now
                _boards.ForEach(board => board.ShowIndicatorsForPlaceable(_activePlaceable));
        }
    } = true;

    /// <summary>Whether the player's hand is empty.</summary>
    public bool CanPickPath => _activePlaceable == null;

    /// <summary>Whether the present press is for what he has in hand, and for nothing that lies there.</summary>
    public bool TakesPress => !CanPickPath || IsSecondClick;

    // Many press twice to plant something, or to put it back.
    private bool IsSecondClick => _tapStartTime - _answered.At is > 0 and < MAX_TAP_DURATION
        && Vector2.Distance(_pointerDownPosition, _answered.Point) < UnsteadyHand;

    // What a tap has left in the hand doesn't hold him up, and nothing is planted through a window. Whoever drags something can still bring
    // it to its place while something is announced, but not when he has stopped the game: Escape may mean that it should go back.
    private bool IsInterrupted =>
        !CanPickPath && (_isCarriedLoose || Loop.Time.Scale == 0) && PopupManager.Instance.Front is { IsPartOfScene: false };

    private Vector2 PointerPoint => Loop.Display.ToWorld(Loop.Input.Pointer);

    public void Construct(SignalBus signalBus, PlaceableFactory placeableFactory, BattleRules rules, FloatingTextController floatingText)
    {
        _rules = rules;
        _floatingText = floatingText;
        _signalBus = signalBus;
        _placeableFactory = placeableFactory;
    }

    /// <summary>Lets the player use a board.</summary>
    public void AddBoard(SlotsManager board) => _boards.Add(board);

    public void RemoveBoard(SlotsManager board) => _boards.Remove(board);

    /// <summary>Whether the player can take something else: he may have tapped another card before.</summary>
    public bool TryFreeHand()
    {
        if (_isCarriedLoose)
            EndDrag(isPlaced: false);
        return CanPickPath;
    }

    /// <summary>Puts something into the player's hand. The pointer has to be down.</summary>
    public void ActivatePlaceable(PlaceableSettings settings)
    {
        NotePress();
        if (settings.type == PlaceableType.Plant)
        {
            _activePlaceable = _dragPlantPreview;
            _dragPlantPreview.SetData(settings);
            _dragPlantPreview.Show(PointerPoint);
        }
        else
        {
            _activePlaceable = _placeableFactory.Create(settings);
            _hand.Object.Add(_activePlaceable.Object);
            _activePlaceable.Transform.Point = PointerPoint;
        }

        AudioManager.Instance.PlaySound(AudioType.CardFlipStart);
        _signalBus.Fire(new PlaceableActivatedSignal(_activePlaceable));
    }

    /// <summary>Takes the thing out of the player's hand without putting it anywhere, and the card of a hero away.</summary>
    public void CancelActiveDrag()
    {
        _pressedPlot = null;
        _signalBus.Fire(new HideCharacterInfoMiniPopupSignal());
        if (!CanPickPath)
            EndDrag(isPlaced: false);
    }

    protected override void OnCreated()
    {
        _dragPlantPreview = DragPlantPreview.Template();
        Object.With(_hand.Put().With(_dragPlantPreview));
        _signalBus.Subscribe<GameStateSignal>(_ => CancelActiveDrag());
        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
    }

    protected override void OnUpdate()
    {
        if (!_isInteractable)
            return;

        var input = Loop.Input;
        if (!CanPickPath)
            _activePlaceable.Transform.Point = PointerPoint;
        else if (input.IsPressed)
            Press();
        else if (IsEnabled && !input.IsHeld && !Loop.Pointer.IsTaken && (FindPlant() != null || FindTellingPlot() != null))
            input.PointerShape = PointerShape.Hand;

        // A plant that is pressed now can be picked up as soon as the sparks have landed, and is what they have made of it.
        if (!IsEnabled)
        {
            if (!input.IsHeld)
                _pressedPlot = null;
            return;
        }

        if (_pressedPlot.Exists() && _pressedPlot.IsOccupied() && !IsStillTap())
            PickUp();
        if (IsInterrupted)
            EndDrag(isPlaced: false);
        if (!CanPickPath)
            ShowTarget();
        if (_isCarriedLoose && input.IsPressed)
            TakeHold();
        else if (!_isCarriedLoose && !input.IsHeld)
            Release();
    }

    private void Press()
    {
        NotePress();
        Loop.Pointer.IsAnswered |= IsSecondClick;
        if (!Loop.Pointer.IsTaken)
            _pressedPlot = (PlantSlot)FindPlant()?.Slot ?? FindTellingPlot();
    }

    private void NotePress() => (_pointerDownPosition, _tapStartTime) = (Loop.Input.Pointer, Loop.Time.UnscaledSeconds);

    private bool IsStillTap(float distance = MAX_TAP_DISTANCE) =>
        Vector2.Distance(Loop.Input.Pointer, _pointerDownPosition) < distance
        && Loop.Time.UnscaledSeconds - _tapStartTime < MAX_TAP_DURATION;

    private void PickUp()
    {
        _dragPlantPreview.Transform.KillTweens(); // it may still fly home, perhaps to this very slot, and would show it again
        (_cachedSlot, _pressedPlot) = (_pressedPlot, null);
        _cachedSlot.HideContents();
        ActivatePlaceable(_cachedSlot.SlottedPlaceable.Settings);
    }

    private void ShowTarget()
    {
        var slot = FindSlot();
        if (slot == _lastIndicatedSlot)
            return;

        _lastIndicatedSlot = slot;
        OnResetIndicators?.Invoke();
        if (slot != null && CanDrop(slot))
            slot.ShowPlacementIndicator(_activePlaceable);
    }

    // He may drag it after all. In any case the press pays for nothing that lies there.
    private void TakeHold()
    {
        _isCarriedLoose = false;
        _answered = (Loop.Input.Pointer, Loop.Time.UnscaledSeconds);
        Loop.Pointer.IsAnswered = true;
    }

    private void Release()
    {
        if (_pressedPlot.Exists() && !IsSecondClick)
        {
            if (_pressedPlot.SlottedPlaceable is PlaceablePlant plant)
                ShowInfo(plant);
            else if (IsStillTap())
                _pressedPlot.ShowInfo();
        }

        _pressedPlot = null;
        if (CanPickPath)
            return;

        var slot = FindSlot();
        _isCarriedLoose = slot == null && _cachedSlot == null && IsStillTap(UnsteadyHand);
        if (!_isCarriedLoose)
            EndDrag(slot is { TakesDrops: true } && TryDrop(slot));
    }

    // What was picked up from a slot can only be merged, not moved.
    private bool CanDrop(Slot slot) =>
        slot != _cachedSlot && slot.SlottedPlaceable.Exists() && slot.SlottedPlaceable.CanMerge(_activePlaceable.Settings)
        || _cachedSlot == null && slot.CanPlace(_activePlaceable);

    private bool TryDrop(Slot slot)
    {
        if (slot == _cachedSlot)
            return false;

        var settings = _activePlaceable.Settings;
        if (_cachedSlot == null && slot.CanPlace(_activePlaceable))
        {
            slot.Place(_placeableFactory.Create(settings), playSound: true);
            if (slot is PlantSlot plot && !plot.SlotsManager.HasWater(plot.Ring))
                _floatingText.ShowWord(plot.Transform.Point, no_water_here);
            return true;
        }

        if (slot.TryMerge(settings, withNeighbors: true))
            return true;

        Explain(slot, settings);
        return false;
    }

    // Nothing goes back in silence.
    private void Explain(Slot slot, PlaceableSettings settings)
    {
        var other = slot.SlottedPlaceable.Exists() ? slot.SlottedPlaceable.Settings : null;
        if (slot.BaseController.IsDestroyed)
            Say(farm_fallen);
        else if (slot is PlantSlot { Blocker: { } blocker } && slot.IsBlocked())
            blocker.ShowInfo();
        else if (slot is SprinklerSlot)
            Say(other == settings ? max : sprinkler_of_other_kind);
        else if (other == null)
            Say(plants_move_to_merge);
        else if (other.soldierType == settings.soldierType && other.mergeLevel == settings.mergeLevel)
            Say(max);
        else if (_rules.BuildsAgainstTime)
            Say(other.soldierType != settings.soldierType ? plant_of_other_kind : plant_of_other_level);
        else
            _signalBus.Fire(new MergeInfoSignal(isSameType: other.soldierType != settings.soldierType));

        void Say(LocalizationKey words) => _floatingText.ShowWord(_activePlaceable.Transform.Point, words);
    }

    private void EndDrag(bool isPlaced)
    {
        var (placeable, origin) = (_activePlaceable, _cachedSlot);
        (_activePlaceable, _cachedSlot, _lastIndicatedSlot, _isCarriedLoose) = (null, null, null, false);
        if (isPlaced)
            origin?.Empty();
        else
            AudioManager.Instance.PlaySound(AudioType.CardFlipEnd);

        if (placeable != _dragPlantPreview && isPlaced)
            placeable.Object.Destroy();
        else if (placeable != _dragPlantPreview)
            placeable.Object.DestroyScale().Unscaled(); // a window may have stopped the game
        else if (isPlaced || origin == null)
            _dragPlantPreview.Hide();
        else
            _dragPlantPreview.FlyHome(origin.Contents.Transform.Point, origin.ShowContents);

        (isPlaced ? OnPlaced : OnReverted)?.Invoke();
        _signalBus.Fire(new PlaceableDroppedSignal());
    }

    private void ShowInfo(PlaceablePlant plant)
    {
        Outline(plant);
        _signalBus.Fire(new ShowCharacterInfoMiniPopupSignal(
            plant.Settings, plant.ScreenPoint, OnHide: () => Outline(null), (plant.Slot as PlantSlot)?.Ring));
    }

    private void Outline(PlaceablePlant plant)
    {
        if (_outlined.Exists())
            _outlined.SetSelectionOutline(false);
        _outlined = plant;
        plant?.SetSelectionOutline(true);
    }

    // Whoever points at the head of a plant means that plant, unless the slot behind it takes the thing.
    private Slot FindSlot()
    {
        var slot = _boards.Select(board => board.FindSlot(_activePlaceable.PlacementPoint, _activePlaceable)).FirstOrDefault(found => found != null);
        return slot != null && (slot == _cachedSlot || CanDrop(slot)) || FindPlant()?.Slot is not { } meant || !CanDrop(meant) ? slot : meant;
    }

    /// <summary>The plant under the pointer that can be picked up, or null.</summary>
    private PlaceablePlant FindPlant()
    {
        foreach (var board in _boards)
        {
            if (board.FindPlant(PointerPoint) is { Slot.TakesDrops: true } plant && !plant.IsPlantBlocked())
                return plant;
        }

        return null;
    }

    /// <summary>The free plot under the pointer whose earth has something to say, or null.</summary>
    private PlantSlot FindTellingPlot()
    {
        foreach (var board in _boards)
        {
            if (board.FindPlantSlot(PointerPoint) is { TakesDrops: true, HasInfo: true } plot)
                return plot;
        }

        return null;
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        _isInteractable = signal.state == WaveState.Constructing || _rules.BuildsDuringFight && signal.state == WaveState.Playing;
        if (!_isInteractable)
            CancelActiveDrag();
    }
}
