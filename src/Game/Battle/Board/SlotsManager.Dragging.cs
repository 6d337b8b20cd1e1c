namespace Sproutmere;

/// <summary>Shows the player where the thing in hand can go.</summary>
partial class SlotsManager
{
    /// <summary>The slot under a point of the world that takes this thing or others of its kind, or null.</summary>
    public Slot FindSlot(Vector2 point, Placeable placeable)
    {
        if (placeable.PlaceableType == PlaceableType.Plant)
            return FindPlantSlot(point);

        var way = BoardShape.Flat(point - Transform.Point);
        if (way.Length() >= BoardShape.Reach(GetMaxRing()))
            return null;

        // Over a ring without water it lengthens a pipe that ends just before, where it could also begin another one.
        var ring = BoardShape.SlotAt(way)?.Ring ?? RingType.Inner;
        var pipe = HasWater(ring) ? null : _sprinklerSlots.Find(slot => slot.PipeCount == (int)ring && slot.CanPlaceSettings(placeable.Settings));
        return pipe ?? GetEmptySprinklerSlot(placeable.Settings) ?? _sprinklerSlots.FirstOrDefault();
    }

    /// <summary>The slot under a point of the world, or null.</summary>
    public PlantSlot FindPlantSlot(Vector2 point)
    {
        var way = BoardShape.Flat(point - Transform.Point);
        var reach = BoardShape.Reach(GetMaxRing());

        // A point on the rim of the board belongs to the outermost slot.
        if (way.Length() - reach is > 0 and < BoardShape.Rim)
            way *= reach / way.Length() * 0.99f;
        return BoardShape.SlotAt(way) is var (ring, sector) ? GetPlantSlot(ring, Turned(sector)) : null;
    }

    /// <summary>The plant under a point of the world: the one that is seen in front or close by, or else the one in that slot.</summary>
    public PlaceablePlant FindPlant(Vector2 point)
    {
        PlaceablePlant found = null;
        var least = (1f, 0f); // where figures overlap, the lower one is in front
        foreach (var plant in _plants)
        {
            if ((plant.DistanceTo(point), plant.Transform.Point.Y) is var distance && distance.CompareTo(least) < 0)
                (found, least) = (plant, distance);
        }

        return found ?? FindPlantSlot(point)?.SlottedPlaceable as PlaceablePlant;
    }

    /// <summary>The slot on which something is seen at a point of the world, or else the slot for plants there, or null.</summary>
    public Slot FindSeenSlot(Vector2 point)
    {
        var (found, least) = ((Slot)FindPlantSlot(point), (1f, 0f));
        foreach (var slot in _slots)
        {
            if ((slot.DistanceTo(point), slot.Transform.Point.Y) is var distance && distance.CompareTo(least) < 0)
                (found, least) = (slot, distance);
        }

        return found;
    }

    public void ShowIndicatorsForPlaceable(Placeable placeable)
    {
        var free = placeable.PlaceableType == PlaceableType.Sprinkler ? GetEmptySprinklerSlot(placeable.Settings) : null;
        foreach (var slot in _sprinklerSlots)
            slot.SetIndicatorState(slot == free, placeable);
        if (placeable.PlaceableType == PlaceableType.Plant)
            HighlightMerges(placeable.Settings);
    }

    public void HideIndicators()
    {
        foreach (var slot in _slots)
            slot.SetIndicatorState(false, null);
    }

    public void ResetAllPlacementIndicators()
    {
        foreach (var slot in _slots)
            slot.ResetPlacementIndicator();
    }

    /// <summary>Highlights all plants that something can merge with, and greys out the others.</summary>
    public void HighlightMerges(PlaceableSettings settings)
    {
        foreach (var plant in _plants)
        {
            var mayMerge = plant.IsShown && plant.Slot.TakesDrops && plant.CanMerge(settings); // a lesson may allow only some
            SetMergeHighlight(plant, mayMerge);
            plant.SetGreyscale(!mayMerge);
        }
    }

    public void ResetMergeHighlights()
    {
        foreach (var plant in _plants)
        {
            SetMergeHighlight(plant, false);
            plant.SetGreyscale(false);
        }
    }

    private static void SetMergeHighlight(PlaceablePlant plant, bool isLit)
    {
        plant.SetMergeHighlight(isLit);
        ((PlantSlot)plant.Slot).MayMerge = isLit;
    }

    private void FollowDrags()
    {
        _signalBus.Subscribe<PlaceableActivatedSignal>(signal => ShowIndicatorsForPlaceable(signal.placeable));
        _signalBus.Subscribe<PlaceableDroppedSignal>(OnPlaceableDropped);
        _dragDropController.OnResetIndicators += ResetAllPlacementIndicators;
        _dragDropController.OnReverted += ResetAllPlacementIndicators;
        _dragDropController.AddBoard(this);
        _mergeHintManager.AddSlotManager(this);
    }

    private void LeaveDrags()
    {
        _dragDropController.OnResetIndicators -= ResetAllPlacementIndicators;
        _dragDropController.OnReverted -= ResetAllPlacementIndicators;
        _dragDropController.RemoveBoard(this);
        _mergeHintManager.RemoveSlotManager(this);
    }

    private void OnPlaceableDropped(PlaceableDroppedSignal _)
    {
        HideIndicators();
        ResetMergeHighlights();
        ResetAllPlacementIndicators();
    }
}
