namespace Sproutmere;

public sealed class DailyGiftsMenuButton() : MenuButton("icons/gift", LocalizationKey.gifts)
{
    private DailyGiftsManager _manager;

    protected override int UnlockLevel => _manager.IsActive ? 0 : _manager.ActivateLevel;
    protected override bool HasNews => _manager.HasFree;

    public void Construct(DailyGiftsManager manager) => _manager = manager;

    protected override void Open() => Scene.Popup<DailyGiftRVPopup>().Show();
}
