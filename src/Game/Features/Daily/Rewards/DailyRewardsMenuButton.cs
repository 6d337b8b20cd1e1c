namespace Sproutmere;

public sealed class DailyRewardsMenuButton() : MenuButton("icons/calendar", LocalizationKey.daily_missions)
{
    private DailyRewardsManager _manager;

    protected override int UnlockLevel => _manager.Activated ? 0 : _manager.ActivateLevel;
    protected override bool HasNews => _manager.IsRewardReady;

    public void Construct(DailyRewardsManager manager) => _manager = manager;

    protected override void Open() => Scene.Popup<DailyRewardsPopupView>().Show();
}
