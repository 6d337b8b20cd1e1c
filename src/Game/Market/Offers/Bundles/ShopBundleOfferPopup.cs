using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Praises a bundle: a hero shows what he can do above everything that is in it.</summary>
public sealed class ShopBundleOfferPopup : LimitedOfferPopup, IOnDemand
{
    private const float SecondsBetweenAttacks = 2.5f;
    private const int MostLargeCells = 4;
    private const float SkySeconds = 0.3f;
    private const float SkyStrength = 0.35f;

    private static readonly Color[] Skies = [Color.Parse("#FFB347"), Color.Parse("#7ED957"), Color.Parse("#FF8FA3"), Color.Parse("#6EC6FF")];

    private readonly Label _title = Ui.Label("", 60);
    private readonly ValueBadge _value = Ui.ValueBadge(220);
    private readonly Label _oldPrice = Ui.OldPrice(56);
    private readonly Label _price = Ui.Label("", 80);
    private readonly Label _availability = Ui.Sentence("", 34);
    private readonly Particles _flash = Ui.Effect("hit-critical");
    private Image _back;
    private Image _front;
    private Patch _sky;
    private SceneObject _trees;
    private SceneObject _stage;
    private Column _rewards;
    private BaseButton _buyButton;
    private BaseButton _laterButton;
    private Animator _hero;
    private ShopBundleOffer _offer;
    private RewardManager _rewardManager;
    private HeroSkinsManager _skins;
    private float _secondsToAttack;

    protected override LimitedOffer Offer => _offer;
    protected override string ScreenName => "popup_bundle_offer";

    public static SceneObject Template() => Ui.Overlay<ShopBundleOfferPopup>(popup =>
    [
        Ui.Backdrop(),
        popup._back = Ui.Image("board/chapter-orchard-back").Fill(),
        popup._sky = Ui.Patch(Skies[0].WithAlpha(SkyStrength)).Fill(),
        Ui.Rays(2400, Color.White.WithAlpha(0.35f)).CentreAt(540, 760),
        popup._front = Ui.Image("board/chapter-orchard-front").Fill(),
        popup._trees = Ui.Area(
            Ui.Image("board/prop-apple-tree").Size(300).CentreAt(100, 890),
            Ui.Image("board/prop-apple-tree").Size(300).CentreAt(980, 890)),
        popup._stage = Ui.Area(),
        popup._flash.CentreAt(820, 860),
        Ui.Ribbon(popup._title, width: 790).At(top: 150),
        popup.RemainingTime.CentreAt(540, 350),
        popup._value.CentreAt(870, 560),
        Ui.Column(20,
                popup._rewards = Ui.Column(20),
                popup._oldPrice,
                (popup._buyButton = Ui.Button(popup._price, ButtonColor.Gold)).Size(750, 170),
                popup._availability)
            .On("ui/popup", new(50, 66, 50, 66)).Width(990).At(bottom: 205),
        (popup._laterButton = Ui.Button(maybe_later, ButtonColor.Blue)).Size(490, 130).CentreAt(540, 1800), // where other screens go on
        popup.CloseButton = Ui.CloseButton().At(top: 30, right: 18),
    ]);

    public void Construct(RewardManager rewardManager, HeroSkinsManager skins) => (_rewardManager, _skins) = (rewardManager, skins);

    public void Show(ShopBundleOffer offer)
    {
        _offer = offer;
        Show();
    }

    protected override void OnInit()
    {
        _buyButton.Clicked += () => _offer.Buy(() => Leave(Task.CompletedTask));
        _laterButton.Clicked += Hide;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        RemainingTime.Object.Active &= _offer.Settings.timerEnabled;
        _title.Text = _offer.Title;
        _value.Value = _offer.Settings.offerValue;
        _price.Text = _offer.PriceText;
        _oldPrice.Text = _offer.OldPriceText;
        _availability.Text = _offer.AvailabilityText;
        _availability.Object.Active = _offer.AvailabilityText != null;
        ShowRewards(_offer.Settings.rewards);
        ShowScenery();
    }

    protected override void OnUpdate()
    {
        _secondsToAttack -= Loop.Time.UnscaledDelta;
        if (_secondsToAttack > 0 || _hero == null)
            return;

        _secondsToAttack = SecondsBetweenAttacks;
        _hero.Trigger("attack");
    }

    private void ShowRewards(Rewards rewards)
    {
        _rewards.Object.DestroyChildren();
        foreach (var line in rewards.Chunk(rewards.Count > 2 * MostLargeCells ? 6 : MostLargeCells))
        {
            var row = Ui.Row(rewards.Count > MostLargeCells ? 18 : 28);
            _rewards.With(row);
            foreach (var reward in line)
            {
                if (rewards.Count <= MostLargeCells && _offer.IsNewHero(reward))
                {
                    var card = Ui.RewardCard();
                    row.With(Ui.Column(26, Ui.Scaled(0.84f, card.Object), Ui.Label(_offer.GetUnlockText(reward), 32)));
                    card.SetReward(reward, isOwned: false);
                    continue;
                }

                var cell = Ui.RewardCell(rewards.Count > 2 * MostLargeCells ? 128 : rewards.Count > MostLargeCells ? 160 : 200);
                row.With(cell);
                _rewardManager.Show(cell, reward);
            }
        }
    }

    private void ShowScenery()
    {
        _back.Picture = Art.Get($"board/chapter-{_offer.Settings.scenery}-back");
        _front.Picture = Art.Get($"board/chapter-{_offer.Settings.scenery}-front");
        _trees.Active = _offer.Settings.scenery == "orchard";
        _stage.DestroyChildren();
        _hero = null;
        if (_offer.Settings.GetFigure(_skins) is not { } hero)
        {
            var picture = Ui.Image(_rewardManager.GetLargeIcon(_offer.Settings.BestReward)).Size(500);
            _stage.With(picture.CentreAt(540, 720).Also(new UIBreathEffect()));
            return;
        }

        _stage.With(Ui.Figure(hero, 610).CentreAt(540, 1000).Also(_hero = new Animator { IsUnscaled = true }));
        _hero.HitReached += Strike;
        _secondsToAttack = SecondsBetweenAttacks / 2;
    }

    private void Strike()
    {
        _flash.Play();
        var (before, next) = (_sky.Color, Loop.Random.Pick(Skies).WithAlpha(SkyStrength));
        this.Animate(0, 1, SkySeconds, share => _sky.Color = Color.Mix(before, next, share)).Unscaled();
    }
}
