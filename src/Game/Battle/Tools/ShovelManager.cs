namespace Sproutmere;

/// <summary>The shovel digs a plant up and plants it on a free slot of any board.</summary>
public sealed class ShovelManager(
    ShovelSettings settings, SegmentationConfigProvider config, ShovelController shovel, PlaceableFactory placeableFactory,
    IStorage storage, SignalBus signalBus, ChapterManager chapterManager, StageManager stageManager, Cashier cashier,
    Advertisement advertisement, WorldMaskController mask, BattleRules rules, VFXManager effects)
    : ToolManager(settings, storage.Data.shovel, RewardedAdUnits.SHOVEL, storage, signalBus, chapterManager, stageManager, cashier,
        advertisement, mask, rules)
{
    /// <summary>Where the lesson wants the plant, unless that is taken.</summary>
    private const int TutorialIndex = 3;

    private const float EarthScale = 1.5f; // or the blade hides what it throws up

    private PlantSlot _diggedPlantSlot;
    private PlantSlot _target;
    private PlaceableSettings _carried;
    private bool _isTouchedAgain; // the plant that was chosen

    /// <summary>The player has chosen what to dig up.</summary>
    public event Action OnShovelDigSelected;

    public override bool CostsAd => config.ShovelRVEnabled;
    public override int Cost => config.ShovelCost;

    public override bool CanCancel => _target == null;

    private IEnumerable<PlantSlot> PlantedSlots => PlantSlots.Where(slot => slot.IsOccupied() && !slot.IsBlocked());
    private IEnumerable<PlantSlot> EmptySlots => PlantSlots.Where(slot => slot.CanPlace(null));

    public override LocalizationKey? FindObstacle() =>
        !PlantedSlots.Any() ? LocalizationKey.no_plant_info
        : !EmptySlots.Any() ? LocalizationKey.no_empty_slot_info
        : null;

    protected override void OnActivated() => ShowOnly(PlantedSlots);

    // The chosen plant reaches over the plot behind it. Where the player lets go tells which of them he means.
    protected override PlantSlot FindSlot(SlotsManager board, Vector2 point)
    {
        var planted = board.FindPlant(point)?.Slot as PlantSlot;
        return _diggedPlantSlot == null || planted == _diggedPlantSlot ? planted : board.FindPlantSlot(point);
    }

    protected override void OnSlotTouched(PlantSlot slot)
    {
        if (_target != null)
            return;

        _isTouchedAgain = slot != null && slot == _diggedPlantSlot;
        if (_diggedPlantSlot == null && PlantedSlots.Contains(slot))
            ShovelDigChose(slot);
        else if (_diggedPlantSlot != null && EmptySlots.Contains(slot))
            ShovelPlantChose(slot);
        else if (!_isTouchedAgain)
            Cancel();
    }

    // The chosen plant can also be dragged to its new plot. Whoever only touches it again has changed his mind.
    protected override void OnLetGo(PlantSlot slot, bool isDragged)
    {
        if (_diggedPlantSlot == null || _target != null || !isDragged && !_isTouchedAgain)
            return;

        if (EmptySlots.Contains(slot))
            ShovelPlantChose(slot);
        else if (!isDragged)
            Cancel();
    }

    protected override void OnPutAway()
    {
        SetHighlight(false);
        Plant(); // in case something has ended the battle's pause meanwhile
        (_diggedPlantSlot, _target) = (null, null);
        shovel.Hide();
    }

    private void ShovelDigChose(PlantSlot slot)
    {
        _diggedPlantSlot = slot;
        ShowOnly(EmptySlots.Append(slot));
        SetHighlight(true);
        OnShovelDigSelected?.Invoke();
    }

    private void ShovelPlantChose(PlantSlot slot)
    {
        if (IsInTutorialState && !IsTaught(slot) && EmptySlots.Any(IsTaught))
            return;

        _target = slot;
        CountUse();
        Mask.HideMask();
        shovel.PlayShovelSequence(_diggedPlantSlot.Contents.Transform.Point, slot.Contents.Transform.Point, Dig, Plant, PutAway);
    }

    private static bool IsTaught(PlantSlot slot) => (slot.Ring, slot.Index) == (RingType.Inner, TutorialIndex);

    private void Dig()
    {
        SetHighlight(false);
        _carried = _diggedPlantSlot.SlottedPlaceable.Settings;
        _diggedPlantSlot.Empty();
        shovel.Carry(_carried);
        effects.PlayParticle("dig", _diggedPlantSlot.Contents.Transform.Point).Transform.LocalScale = new(EarthScale);
        AudioManager.Instance.PlaySound(AudioType.Shovel_Dig);
    }

    private void Plant()
    {
        if (_carried == null)
            return;

        shovel.Carry(null);
        _target.Place(placeableFactory.Create(_carried), playSound: true);
        _carried = null;
        AudioManager.Instance.PlaySound(AudioType.Shovel_Plant);
        Spend();
    }

    private void SetHighlight(bool state)
    {
        if (_diggedPlantSlot?.SlottedPlaceable is PlaceablePlant plant && plant.Exists())
            plant.SetSelectionOutline(state);
    }
}
