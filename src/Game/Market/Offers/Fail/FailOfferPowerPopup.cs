using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells cards for a hero of the deck after a defeat. He trains meanwhile.</summary>
public sealed class FailOfferPowerPopup : IPopup, IOnDemand
{
    private const float SecondsToSkip = 1;
    private const float LiftSeconds = 0.55f;

    private readonly Image[] _weights = [Ui.Image("icons/farm/weight-rare"), Ui.Image("icons/farm/weight-rare")];

    private Image _background;
    private Image _pedestal;
    private SceneObject _hero;
    private Row _rewardViews;
    private Label _textPrice;
    private BaseButton _buttonPurchase;
    private Group _skip;
    private BaseButton _buttonNoThanks;
    private FailOfferController _controller;
    private RewardManager _rewardManager;
    private SoldierManager _soldierManager;
    private PurchaseService _store;
    private Action _onEnded;

    protected override string ScreenName => "popup_fail_offer_power";

    protected override Action WayBack => _buttonNoThanks.Click;

    public static SceneObject Template() => Ui.Overlay<FailOfferPowerPopup>(popup =>
    [
        (popup._background = Ui.Image("ui/back-rare")).Fill().Solid(),
        Ui.Rays(2600, Color.Parse("#FFF3A0").WithAlpha(0.45f)).CentreAt(540, 690),
        Ui.Ribbon(Ui.Label(power_offer_title, 64), width: 840).At(top: 138),
        (popup._pedestal = Ui.Image("icons/rarity/pedestal-rare")).Size(560, 220).CentreAt(540, 980),
        popup._hero = Ui.Area().Size(0).CentreAt(540, 920),
        Hand(popup._weights[0], delay: 0).CentreAt(310, 740),
        Hand(popup._weights[1], delay: LiftSeconds).CentreAt(770, 740),
        Ui.Column(24, Align.Stretch,
            Ui.Sentence(power_offer_description, 36),
            popup._rewardViews = Ui.Row(22)).On("ui/panel", new(36, 30, 36, 46)).Width(928).At(top: 1126),
        (popup._buttonPurchase = Ui.Button(popup._textPrice = Ui.Label("", 64), ButtonColor.Gold)).Size(630, 150).CentreAt(540, 1618),
        (popup._skip = Ui.Group((popup._buttonNoThanks = Ui.PillButton(Ui.Label(skip, 44))).Fill())).Size(290, 88).CentreAt(540, 1788),
    ]);

    public void Construct(FailOfferController controller, RewardManager rewardManager, SoldierManager soldierManager, PurchaseService store) =>
        (_controller, _rewardManager, _soldierManager, _store) = (controller, rewardManager, soldierManager, store);

    /// <param name="onEnded">Runs once: when the player has declined, or has seen what he bought.</param>
    public void Offer(Action onEnded)
    {
        _onEnded = onEnded;
        Show();
    }

    protected override void OnInit()
    {
        _buttonPurchase.Clicked += () => _controller.BuyPower(onBought: Hide, onSeen: End);
        _buttonNoThanks.Clicked += () =>
        {
            Hide();
            End();
        };
    }

    protected override void OnBeforeShow()
    {
        var offer = _controller.GetData(FailOfferType.Power);
        _background.Picture = _background.Picture.Of(offer.rarity);
        _pedestal.Picture = _pedestal.Picture.Of(offer.rarity);
        _textPrice.Text = _store.GetPriceText(offer.product);
        _rewardViews.Object.DestroyChildren();
        foreach (var reward in offer.rewards)
        {
            var cell = Ui.RewardCell(196);
            _rewardManager.Show(cell, reward);
            _rewardViews.With(cell);
        }

        ShowHero();
        foreach (var weight in _weights)
            weight.Picture = weight.Picture.Of(offer.rarity);

        _skip.Alpha = 0;
        _skip.FadeTo(1, 0.3f).Delay(SecondsToSkip).Unscaled();
    }

    private void End() => Invoker.InvokeOnceSafe(ref _onEnded);

    private static SceneObject Hand(Image weight, float delay) => Ui.Area(
        weight.Size(210).CentreAt(0, 112),
        Ui.Image("rig/shared/hand-glove").Size(140).CentreAt(0, 0)).Size(0).Also(new Lifting(delay));

    // His own hands hold his weapon.
    private void ShowHero()
    {
        var figure = Ui.Figure(_soldierManager.GetVariantInfo(_controller.Trainee).path, 620);
        figure.Show("handBack", false);
        figure.Show("handFront", false);
        figure.Show("weapon", false);
        _hero.DestroyChildren();
        _hero.With(figure.Also(new Animator { IsUnscaled = true }));
    }

    private sealed class Lifting(float delay) : UIEffect
    {
        private const float Height = 80;

        protected override IEnumerable<Tween> Play()
        {
            var place = Rect.AnchoredPosition;
            yield return Rect.MoveAnchoredYTo(place.Y + Height, LiftSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo)
                .Delay(delay).Unscaled().OnKill(() => Rect.AnchoredPosition = place);
        }
    }
}
