using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A gift for an ad: to be taken, taken, or still locked.</summary>
public sealed class DailyGiftRVItem : Component
{
    private const float Width = 176;

    private static readonly Color Ground = Color.Parse("#FFF4DF"); // nothing shines through a claimed gift

    private readonly RewardCell _cell = Ui.RewardCell(Width);
    private RewardedAdButton _claimButton;
    private SceneObject _claimed;
    private SceneObject _locked;
    private RewardManager _rewardManager;
    private DailyGiftsManager _manager;
    private int _index;

    public static DailyGiftRVItem Template(int index) => Ui.View<DailyGiftRVItem>(item =>
    {
        item._index = index;
        var cost = Ui.AdSign(48);
        item._claimButton = Ui.AdButton(
            RewardedAdUnits.DAILY_GIFT, cost, ButtonColor.Green, Ui.Column(-2, Ui.Label(claim, 34), cost).At(14, 6, 14, 16));
        var lockButton = Ui.Button(Ui.Image("icons/lock").Size(52));
        lockButton.IsGrey = true;
        lockButton.Clicked += () => Toast.Show(LocalizationService.Get(not_unlocked_yet));
        return Ui.Area(
            Ui.Patch(Ground, corner: 30).Size(Width).At(left: 0, top: 0),
            item._cell.At(left: 0, top: 0),
            Ui.Area(
                item._claimButton.Fill(),
                item._claimed = Ui.Sentence(claimed, 30).Fill(),
                item._locked = lockButton.Fill()).At(left: 0, right: 0, bottom: 0).Height(110)).Size(Width, 320);
    });

    public void Construct(RewardManager rewardManager, DailyGiftsManager manager) =>
        (_rewardManager, _manager) = (rewardManager, manager);

    public void Show(RewardData reward, RewardState state)
    {
        _rewardManager.Show(_cell, reward);
        _cell.State = state;
        _claimButton.Object.Active = state == RewardState.Ready;
        _claimed.Active = state == RewardState.Claimed;
        _locked.Active = state == RewardState.ToCome;
    }

    protected override void OnCreated()
    {
        _claimButton.SetSource($"{RewardedAdUnits.DAILY_GIFT}_{_index}").SetOnResolved(isSeen =>
        {
            if (isSeen)
                _manager.ClaimRewarded(_index);
        });
    }
}
