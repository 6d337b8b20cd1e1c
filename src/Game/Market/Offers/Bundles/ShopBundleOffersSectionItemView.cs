namespace Sproutmere;

/// <summary>A bundle in the shop: its hero before a landscape, or a column of cards for each class if it holds a whole team.</summary>
public sealed class ShopBundleOffersSectionItemView : Component
{
    private static readonly SoldierClass[] Classes = [SoldierClass.Tank, SoldierClass.DPS, SoldierClass.Support];

    private readonly Label _title = Ui.Label("", new TextStyle { Size = 50, SmallestSize = 26, Align = TextAlign.Start });
    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(46);
    private readonly Label _availability = Ui.Label("", 32);
    private readonly ValueBadge _value = Ui.ValueBadge(124);
    private readonly Label _oldPrice = Ui.OldPrice(40);
    private readonly Label _price = Ui.Label("", 52);
    private readonly Row _goods = Ui.Row(16);
    private readonly Grid[] _columns = [.. Classes.Select(_ => Ui.Grid(2, 8))];
    private readonly List<ChestCardView> _team = [];
    private readonly Label _unlockCondition = Ui.Label("", 50);
    private SceneObject _cover;
    private SceneObject _scenery;
    private SceneObject _deal;
    private BaseButton _buyButton;
    private ShopBundleOffer _offer;
    private RewardManager _rewardManager;
    private SoldierRepository _heroes;
    private HeroSkinsManager _skins;
    private SignalBus _signalBus;

    public static ShopBundleOffersSectionItemView Template() => Ui.View<ShopBundleOffersSectionItemView>(view => Ui.Area(
        Ui.Image("ui/panel").Fill(),
        view._scenery = Ui.Area().At(11, 11, 11, 18).Also(new Clip { Corner = 30 }),
        Ui.TextRow(16, view._title.Grow(), view._remainingTime).Height(66).At(left: 400, top: 22, right: 28),
        view._deal = Ui.Area(
            view._goods.At(left: 400, top: 96),
            Ui.TextRow(20,
                view._value,
                view._oldPrice,
                (view._buyButton = Ui.Button(view._price, ButtonColor.Gold)).Size(300, 84)).At(right: 30, bottom: 18),
            view._availability.At(left: 30, bottom: 20)),
        view._cover = view.Cover()).Height(338));

    public static ShopBundleOffersSectionItemView TeamTemplate() => Ui.View<ShopBundleOffersSectionItemView>(view =>
        Ui.Column(18, Align.Stretch,
                Ui.TextRow(16,
                    view._title, Ui.Space(), view._availability, view._remainingTime,
                    Ui.Area(view._value.CentreAt(62, 0)).Size(84, 30)),
                Ui.Row(14, Align.Stretch, [.. Classes.Select((type, i) => Column(type, view._columns[i]))]),
                view._deal = Ui.TextRow(22,
                    view._goods,
                    view._oldPrice,
                    (view._buyButton = Ui.Button(view._price)).Height(116).Grow()))
            .On("ui/panel", new(26, 24, 26, 34)).With((view._cover = view.Cover()).Free()));

    public void Construct(RewardManager rewardManager, SoldierRepository heroes, HeroSkinsManager skins, SignalBus signalBus) =>
        (_rewardManager, _heroes, _skins, _signalBus) = (rewardManager, heroes, skins, signalBus);

    public void Show(ShopBundleOffer offer)
    {
        _offer = offer;
        _cover.Active = offer.IsLocked;
        _deal.Active = !offer.IsLocked;
        _unlockCondition.Text = offer.UnlockConditionText;
        if (!offer.IsLocked)
            Object.Add(new IAPSuggestedSender(offer.Settings.product, nameof(ShopBundleOffersSectionView)));
        _title.Text = offer.Title;
        _value.Value = offer.Settings.offerValue;
        _price.Text = offer.PriceText;
        _oldPrice.Text = offer.OldPriceText;
        _availability.Text = offer.AvailabilityText ?? offer.UnlockText;
        _availability.Object.Active = _availability.Text != "";
        _remainingTime.SetRemainingTimeFetcher(() => offer.RemainingSeconds);
        _remainingTime.Object.Active = offer.RemainingSeconds > 0;
        _scenery?.With(
            Ui.Image($"board/chapter-{offer.Settings.scenery}-back").At(top: -470),
            Ui.Image($"board/chapter-{offer.Settings.scenery}-front").At(top: -470),
            Ui.Patch(TextStyle.InkColor.WithAlpha(0.4f)).Height(100).At(left: 0, right: 0, bottom: 0),
            offer.Settings.GetFigure(_skins) is { } hero
                ? Ui.Figure(hero, 270).CentreAt(180, 290).Also(new Animator { IsUnscaled = true })
                : Ui.Image(_rewardManager.GetLargeIcon(offer.Settings.BestReward)).Size(230).CentreAt(190, 165));
        foreach (var reward in offer.Settings.rewards)
            Add(reward);
    }

    protected override void OnCreated() => _buyButton.Clicked += () => _offer.Buy();

    protected override void OnEnabled() => _signalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);

    private static SceneObject Column(SoldierClass type, Grid cards)
    {
        var tag = Ui.ClassTag();
        tag.Class = type;
        return Ui.Column(10, tag, cards).On("ui/panel-inset", new(10, 12, 10, 16)).Grow();
    }

    private SceneObject Cover() => Ui.LockedCover(Ui.Column(12, Ui.Image("icons/lock").Size(96), _unlockCondition)).Solid();

    // Packs lie in the same shop.
    private void OnCardsChanged(CharacterCardChangedSignal signal)
    {
        var changed = new CardId(signal.cardType, signal.type);
        foreach (var card in _team.Where(card => card.RewardData.cards.card == changed))
            card.SetReward(card.RewardData, isOwned: false);
    }

    private void Add(RewardData reward)
    {
        if (_offer.Settings.HasTeam && ShopBundleOfferSettings.IsOfHero(reward))
        {
            var card = Ui.RewardCard();
            _columns[Array.IndexOf(Classes, _heroes.GetInfo(reward.cards.soldierType).@class)].With(Ui.Scaled(0.6f, card.Object));
            card.SetReward(reward, isOwned: false);
            _team.Add(card);
        }
        else
        {
            var cell = Ui.RewardCell(118);
            _goods.With(cell);
            _rewardManager.Show(cell, reward);
        }
    }
}
