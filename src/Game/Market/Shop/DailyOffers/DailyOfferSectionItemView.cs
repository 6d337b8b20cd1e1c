using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Goods at the stall of the day, with what they cost next.</summary>
public sealed class DailyOfferSectionItemView : Component
{
    private const float Height = 358;
    private const float HeroCardScale = 0.7f;
    private const float TurnSeconds = 0.4f;

    private GoodsCard _card;
    private Label _titleText;
    private Image _picture;
    private Label _amountText;
    private ChestCardView _heroCard;
    private SceneObject _heroPlace;
    private SceneObject _back;
    private DailyOfferManager _manager;
    private RewardManager _rewardManager;
    private CurrencyManager _currencies;
    private DailyOfferData _offer;

    public static DailyOfferSectionItemView Template() => Ui.View<DailyOfferSectionItemView>(view => view._card = Ui.GoodsCard(Height,
        (view._picture = Ui.Image("icons/gift")).Size(180).CentreAt(160, 150),
        view._heroPlace = Ui.Scaled(HeroCardScale, view._heroCard = Ui.RewardCard()).At(top: 24),
        (view._titleText = Ui.Label("", 34)).Height(46).At(left: 16, right: 16, top: 6),
        view._amountText = Ui.Label("", 52).At(right: 18, bottom: 104))
        .With(view._back = Ui.Image("icons/rarity/square-legendary").Fill().With(Ui.Image("icons/offer/daily").Size(210)).Hidden()));

    public void Construct(DailyOfferManager manager, RewardManager rewardManager, CurrencyManager currencies) =>
        (_manager, _rewardManager, _currencies) = (manager, rewardManager, currencies);

    public void Show(DailyOfferData offer)
    {
        _offer = offer;
        var claim = _manager.GetDisplayClaimType(offer);
        _titleText.Text = claim == DailyOfferClaimType.Free ? LocalizationService.Get(gift, CaseStyle.TitleCase) : _rewardManager.GetTitle(offer.Reward);
        _amountText.Text = RewardManager.GetAmountText(offer.Reward);
        ShowGoods(offer);

        _card.Rarity = claim switch
        {
            DailyOfferClaimType.Free => Rarity.Uncommon,
            DailyOfferClaimType.RewardedAd => Rarity.Rare,
            _ => Rarity.Common,
        };
        if (claim == DailyOfferClaimType.Free)
            _card.ShowFree();
        else if (claim == DailyOfferClaimType.RewardedAd)
            _card.ShowAd($"{offer.product}", _currencies.Has(CurrencyType.SkipIts, 1) ? LocalizationKey.claim : watch_ad);
        else if (claim == DailyOfferClaimType.Currency)
            _card.ShowPrice(offer.cost, _currencies.Has(offer.cost));
        _card.IsWaiting = _manager.IsClaimableWithoutCurrency(offer);
        _card.Condition = _manager.DescribeCondition(offer);
        _card.IsClaimed = claim == DailyOfferClaimType.None;
    }

    /// <summary>Turns the card over: its goods have just been drawn.</summary>
    public void TurnOver(float delay)
    {
        _back.Active = true;
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        this.Sequence()
            .Append(Transform.ScaleTo(new Vector2(0, 1), TurnSeconds / 2).Ease(Ease.InQuad))
            .Append(() => _back.Active = false)
            .Append(Transform.ScaleTo(1, TurnSeconds / 2).Ease(Ease.OutQuad))
            .Delay(delay).Unscaled();
    }

    protected override void OnCreated() => _card.Clicked += () => _manager.TryPurchaseOffer(_offer);

    protected override void OnDisabled() => _back.Active = false;

    private void ShowGoods(DailyOfferData offer)
    {
        var isHero = offer is { type: RewardType.Cards, IsResolved: true };
        (_picture.Object.Active, _heroPlace.Active) = (!isHero, isHero);
        _titleText.Object.Active = offer.type != RewardType.Cards; // the card says it
        if (isHero)
            _heroCard.SetReward(offer.Reward);
        else
            _picture.Picture = offer.type == RewardType.Cards ? Art.Get("icons/card/back-common").Of(offer.cardRarity) : _rewardManager.GetLargeIcon(offer.Reward);
        _heroCard.Card.Amount = ""; // it stands beside the card
    }
}
