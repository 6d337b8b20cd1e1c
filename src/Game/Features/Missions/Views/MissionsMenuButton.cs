namespace Sproutmere;

public sealed class MissionsMenuButton() : MenuButton("icons/missions", LocalizationKey.missions)
{
    private DailyMissionsManager _daily;
    private WeeklyMissionsManager _weekly;

    protected override bool IsOffered => _daily.IsActivated;
    protected override int NewsCount => _daily.ClaimableMissionsCount + _weekly.ClaimableMissionsCount;
    protected override bool HasNews => _daily.IsAnyMissionSetRewardClaimable || _weekly.IsAnyMissionSetRewardClaimable;

    public void Construct(DailyMissionsManager daily, WeeklyMissionsManager weekly) => (_daily, _weekly) = (daily, weekly);

    protected override void Open() => Scene.Popup<MissionsPopup>().Show();
}
