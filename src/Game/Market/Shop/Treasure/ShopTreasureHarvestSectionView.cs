using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The treasure harvest in the shop: each ad brings gems, and the cart gets fuller until it pays out.</summary>
public sealed class ShopTreasureHarvestSectionView : Component, IShopSectionView
{
    private const float HopSeconds = 0.4f;

    private Image _cart;
    private Label _descriptionText;
    private BarFill _fillProgress;
    private Label _progressText;
    private RewardCell _finalReward;
    private Particles _burst;
    private SceneObject _rewardedPlace;
    private RewardedAdButton _rewardedButton;
    private RemainingTimeLabel _remainingTime;
    private PointerArea _remainingTimeArea;
    private ShopTreasureHarvestSectionManager _manager;
    private RewardManager _rewardManager;

    public static SceneObject Template() => Ui.View<ShopTreasureHarvestSectionView>(view => Ui.Area(
        Ui.Image("ui/panel").Fill(), Ui.Area(Ui.Image("board/chapter-meadow-back").At(top: -620)).At(12, 12, 12, 20).Also(new Clip { Corner = 24 }),
        (view._cart = Ui.Image("icons/offer/harvest")).Size(180).At(left: 18, top: 8),
        Ui.TextRow(14, Ui.Label(shop_treasure, 46), Ui.InfoButton(shop_treasure, shop_treasure_info))
            .Height(60).At(left: 206, top: 16),
        (view._descriptionText = Ui.Gain("", 32)).At(left: 206, top: 76).Also(new LanguageListener(view.Refresh)),
        (view._fillProgress = Ui.Bar("gold", 46, view._progressText = Ui.Label("", 32))).Width(400).At(left: 206, top: 120),
        (view._finalReward = Ui.RewardCell(92)).At(left: 580, top: 90).With(view._burst = Ui.Effect("coin-burst")),
        view._rewardedPlace = Ui.Scaled(0.72f, (view._rewardedButton = Ui.AdLineButton(claim, RewardedAdUnits.TREASURE_HARVEST)).Size(400, 144))
            .At(right: 28, top: 44),
        (view._remainingTime = Ui.Countdown(60)).At(right: 60, top: 66).Also(view._remainingTimeArea = new PointerArea())).Height(200));

    public void Construct(ShopTreasureHarvestSectionManager manager, RewardManager rewardManager) =>
        (_manager, _rewardManager) = (manager, rewardManager);

    /// <summary>Ads are marked only among the goods of the day.</summary>
    public int GetClaimableCount() => 0;

    protected override void OnCreated()
    {
        _rewardManager.Show(_finalReward, RewardData.Of(_manager.Settings.RewardFinal.type, _manager.Settings.RewardFinal.amount));
        _rewardedButton.SetOnResolved(OnAdResolved);
        _remainingTimeArea.Clicked += () => Toast.Show(LocalizationService.Get(not_ready_yet));
        _remainingTime.OnFinish += _ => Refresh();
        _remainingTime.SetRemainingTimeFetcher(() => _manager.SecondsToReady);
    }

    protected override void OnEnabled() => Refresh();

    private void OnAdResolved(bool isEarned)
    {
        if (!isEarned)
            return;

        _cart.Transform.KillTweens(complete: true);
        _cart.Transform.PunchPosition(new(0, 40), HopSeconds).Unscaled();
        if (_manager.Claim())
            _burst.Play();
        Refresh();
    }

    private void Refresh()
    {
        var perWatch = _manager.Settings.RewardPerWatch;
        _descriptionText.Text = $"<sprite={CurrencySettings.Of(perWatch.type).atlasIndex}> {LocalizationService.Get(shop_treasure_reward, perWatch.amount)}";
        _progressText.Text = $"{_manager.Progress}/{_manager.Settings.Goal}";
        _fillProgress.SetFill((float)_manager.Progress / _manager.Settings.Goal);
        (_rewardedPlace.Active, _remainingTime.Object.Active) = (_manager.IsReadyToClaim, !_manager.IsReadyToClaim);
    }
}
