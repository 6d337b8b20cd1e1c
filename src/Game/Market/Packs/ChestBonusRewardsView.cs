using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The offer below the cards of an opened pack: more of them for an ad.</summary>
public sealed class ChestBonusRewardsView : Component
{
    private const float CardScale = 0.84f;
    private const float SecondsBetweenCards = 0.18f;
    private const float RevealSeconds = 0.25f;
    private const float RevealJumpHeight = 18;
    private const float RevealJumpSeconds = 0.2f;

    private readonly List<ChestCardView> _cards = [];
    private ChestBonusRewardsManager _manager;
    private LocalizedRichText _title;
    private LocalizedRichText _availabilityText;
    private Row _cardsParent;
    private RewardedAdButton _adButton;
    private SceneObject _claimedText;
    private List<RewardData> _rewards = [];
    private bool _isClaimed;

    public static ChestBonusRewardsView Template() => Ui.View<ChestBonusRewardsView>(bonus =>
    {
        bonus._title = Ui.Label(more_from_this_pack, 50);
        return Ui.Row(24,
                bonus._cardsParent = Ui.Row(22),
                Ui.Column(14,
                    Ui.Area(
                        (bonus._adButton = Ui.AdButton(claim, RewardedAdUnits.BONUS_PACK)).Fill(),
                        bonus._claimedText = Ui.Sentence(claimed, 40).Fill()).Size(200, 140),
                    (bonus._availabilityText = Ui.Sentence(available_with_number, 26)).Size(200, 40)))
            .On("ui/popup", new(50, 96, 44, 64)).Width(1000)
            .With(Ui.Ribbon(bonus._title, "blue", 600, 0.9f).At(top: -56).Free());
    });

    public void Construct(ChestBonusRewardsManager manager) => _manager = manager;

    /// <param name="granted">The contents of the pack.</param>
    /// <returns>Whether there is something to offer.</returns>
    public bool Setup(IReadOnlyList<RewardData> granted, ChestSettings settings)
    {
        _isClaimed = false;
        _rewards = _manager.BuildBonusRewards(granted, settings.bonusSettings);
        _cards.Clear();
        _cardsParent.Object.DestroyChildren();
        foreach (var reward in _rewards)
        {
            var card = Ui.RewardCard();
            _cardsParent.With(Ui.Scaled(CardScale, card));
            card.SetReward(reward, isOwned: false);
            _cards.Add(card);
        }

        var isHot = _manager.ShouldShowHotRewards();
        _title.SetKey(isHot ? hot_x2_value : more_from_this_pack).SetText();
        _title.Object.Get<Image>().Picture = Art.Get(isHot ? "ui/ribbon-red" : "ui/ribbon-blue");
        _adButton.ButtonColor = isHot ? ButtonColor.Gold : ButtonColor.Green;
        ShowAvailability();
        return _rewards.Count > 0;
    }

    /// <summary>The player goes on.</summary>
    public void Leave()
    {
        if (!_isClaimed)
            _manager.RegisterHotRewardsImpression();
    }

    /// <summary>Grows and hops once.</summary>
    public void Reveal()
    {
        Object.Active = true;
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, RevealSeconds).Ease(Ease.OutBack).Unscaled()
            .Then(() => Transform.PunchPosition(new(0, RevealJumpHeight), RevealJumpSeconds, vibrato: 1, elasticity: 0.5f).Unscaled());
    }

    protected override void OnCreated() => _adButton.SetOnResolved(Claim)
        .SetUnitId(_manager.Settings.rewardedAdUnitId).SetSource(_manager.Settings.rewardedAdSource);

    private void Claim(bool isSeen)
    {
        if (!isSeen || _isClaimed)
            return;

        _isClaimed = true;
        _manager.Claim(_rewards);
        foreach (var (i, card) in _cards.Index())
            this.After(i * SecondsBetweenCards, () => Hand(card)).Unscaled();
        ShowAvailability();
    }

    /// <summary>The card jumps and gets its check. Its counter has shown from the beginning where it would lead.</summary>
    private void Hand(ChestCardView card)
    {
        var check = Ui.Image("icons/check").Size(150).CentreAt(120, 130);
        card.With(Ui.Effect("card-landing", playsWhenShown: true), check);
        card.Transform.PunchScale(0.2f, 0.4f, vibrato: 2).Unscaled();
        check.Transform.LocalScale = Vector2.Zero;
        check.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 3).Unscaled();
        AudioManager.Instance.PlaySound(AudioType.BonusGain);
    }

    private void ShowAvailability()
    {
        var (left, most) = (_manager.GetRemainingToday(), _manager.Settings.dailyRewardedLimit);
        _adButton.Object.Active = !_isClaimed;
        _claimedText.Active = _isClaimed;
        _adButton.SetGreyscale(left == 0);
        _availabilityText.Object.Active = _manager.HasDailyLimit;
        if (!_manager.HasDailyLimit)
            return;

        _adButton.SetMaxUsage(most).SetUsedCount(most - left);
        _adButton.CostVisual.Refresh(left == 0, "0", "1"); // how many are left stands below
        _availabilityText.SetValues(left, most).SetText();
    }
}
