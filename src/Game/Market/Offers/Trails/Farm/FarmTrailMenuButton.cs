using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class FarmTrailMenuButton() : MenuButton("icons/offer/trail", farm_trail)
{
    private FarmTrailManager _manager;

    protected override bool IsOffered => _manager.IsOffered;
    protected override int UnlockLevel => _manager.IsUnlocked ? 0 : _manager.UnlockLevel;
    protected override bool HasNews => _manager.HasGift;
    protected override float SecondsLeft => _manager.RemainingSeconds;

    public void Construct(FarmTrailManager manager) => _manager = manager;

    protected override void Open() => _manager.ShowPopup();
}
