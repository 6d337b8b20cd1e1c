using PelicoGames.PelicoNest;

namespace Sproutmere;

/// <summary>A bubble beside the road of a chapter. Who watches an ad gets what it shows, once.</summary>
public sealed class SagaRewardItem : Component
{
    private BaseButton _button;
    private Image _icon;
    private Label _rewardAmountText;
    private PelicoNest _nest;
    private SagaRewardManager _sagaRewardManager;
    private RewardManager _rewardManager;
    private int _endlessChapterIndex;
    private RewardData _rewardData;

    public static SagaRewardItem Template() => Ui.View<SagaRewardItem>(item => item._button = Ui.BubbleButton(
        Ui.Row(10, item._icon = Ui.Image("icons/gem").Size(66), item._rewardAmountText = Ui.Label("", 46)).At(top: 20),
        Ui.Image("icons/ad").Size(68).At(top: -34, right: -30)).Size(190, 112));

    public void Construct(PelicoNest nest, SagaRewardManager sagaRewardManager, RewardManager rewardManager) =>
        (_nest, _sagaRewardManager, _rewardManager) = (nest, sagaRewardManager, rewardManager);

    public void SetData(int endlessChapterIndex, RewardData reward)
    {
        (_endlessChapterIndex, _rewardData) = (endlessChapterIndex, reward);
        _icon.Picture = _rewardManager.GetIcon(reward);
        _rewardAmountText.Number = reward.GetAmount();
    }

    protected override void OnCreated() => _button.Clicked += () => Claim().Forget();

    private async Task Claim()
    {
        if (!_nest.RewardedAds.IsAdAvailable())
        {
            Toast.Show(LocalizationService.Get(LocalizationKey.rewarded_ad_not_ready));
            return;
        }

        var (chapter, reward) = (_endlessChapterIndex, _rewardData); // the map may be moved on meanwhile
        if (!await _nest.RewardedAds.ShowAd("mainmenu_saga") || _sagaRewardManager.IsClaimed(chapter))
            return;

        _sagaRewardManager.ClaimIndex(chapter);
        _sagaRewardManager.ClaimReward(reward);
        if (chapter == _endlessChapterIndex)
            Object.Active = false;
    }
}
