namespace Sproutmere;

/// <summary>A bubble beside the road of a chapter. The player gets what it shows for watching an ad, once.</summary>
public sealed class SagaRewardItem : Component
{
    private RewardedAdButton _button;
    private Image _icon;
    private Label _rewardAmountText;
    private SagaRewardManager _sagaRewardManager;
    private RewardManager _rewardManager;
    private int _endlessChapterIndex;
    private RewardData _rewardData;

    public static SagaRewardItem Template() => Ui.View<SagaRewardItem>(item => item._button = Ui.AdBubble(
        RewardedAdUnits.SAGA_ITEM,
        Ui.Row(10, item._icon = Ui.Image("icons/gem").Size(66), item._rewardAmountText = Ui.Label("", 46)).At(top: 20)).Size(190, 112));

    public void Construct(SagaRewardManager sagaRewardManager, RewardManager rewardManager) =>
        (_sagaRewardManager, _rewardManager) = (sagaRewardManager, rewardManager);

    public void SetData(int endlessChapterIndex, RewardData reward)
    {
        (_endlessChapterIndex, _rewardData) = (endlessChapterIndex, reward);
        _icon.Picture = _rewardManager.GetIcon(reward);
        _rewardAmountText.Number = reward.GetAmount();
    }

    protected override void OnCreated() => _button.SetSource("mainmenu_saga").SetOnResolved(Claim);

    private void Claim(bool isSeen)
    {
        if (!isSeen || _sagaRewardManager.IsClaimed(_endlessChapterIndex))
            return;

        _sagaRewardManager.ClaimIndex(_endlessChapterIndex);
        _sagaRewardManager.ClaimReward(_rewardData);
        Object.Active = false;
    }
}
