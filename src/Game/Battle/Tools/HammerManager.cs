namespace Sproutmere;

/// <summary>The hammer removes levels from a blocker, even from one that is not affected by merges nearby.</summary>
public sealed class HammerManager(
    HammerSettings settings, SegmentationConfigProvider config, HammerController hammer, CameraManager cameraManager, IStorage storage,
    SignalBus signalBus, ChapterManager chapterManager, StageManager stageManager, Cashier cashier,
    Advertisement advertisement, WorldMaskController mask, BattleRules rules)
    : ToolManager(settings, storage.Data.hammer, RewardedAdUnits.HAMMER, storage, signalBus, chapterManager, stageManager, cashier,
        advertisement, mask, rules)
{
    private const float ShakeFrequency = 0.1f;

    private bool _isStriking;

    public override bool CostsAd => config.HammerRVEnabled;
    public override int Cost => config.HammerCost;

    public override bool CanCancel => !_isStriking;

    public override LocalizationKey? FindObstacle() => HasBlockers() ? null : LocalizationKey.no_blocker_info;

    public bool HasBlockers() => PlantSlots.Any(slot => slot.IsBlocked());

    /// <summary>Whether there is no room for plants until a blocker is removed. On a fallen farm there is none in any case.</summary>
    public bool IsOnlyWayToRoom() =>
        !PlantSlots.Any(slot => slot.CanPlace(null)) && PlantSlots.Any(slot => slot.IsBlocked() && !slot.BaseController.IsDestroyed);

    protected override void OnActivated() => ShowOnly(PlantSlots.Where(slot => slot.IsBlocked()));

    // Nothing stands before the blockers now.
    protected override PlantSlot FindSlot(SlotsManager board, Vector2 point) =>
        board.GetPlantSlots().Where(slot => slot.IsBlocked() && slot.DistanceTo(point) < 1).MinBy(slot => slot.DistanceTo(point))
        ?? board.FindPlantSlot(point);

    protected override void OnSlotTouched(PlantSlot slot)
    {
        if (_isStriking)
            return;

        if (slot?.IsBlocked() == true)
            UseHammer(slot.Blocker);
        else
            Cancel();
    }

    protected override void OnPutAway()
    {
        _isStriking = false;
        hammer.Hide();
    }

    private void UseHammer(IBlocker blocker)
    {
        _isStriking = true;
        CountUse();
        Mask.HideMask();
        hammer.PlayHammerSequence(blocker.Transform.Point, onHit: () => Strike(blocker), onHide: PutAway);
    }

    private void Strike(IBlocker blocker)
    {
        AudioManager.Instance.PlaySound(AudioType.Hammer);
        cameraManager.SetShake(settings.cameraShakeIntensity, ShakeFrequency, settings.cameraShakeDuration);
        blocker.ReduceBlocker(settings.reduceAmount, byHammer: true);
        Spend();
    }
}
