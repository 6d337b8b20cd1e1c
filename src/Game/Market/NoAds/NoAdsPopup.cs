using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells a game without ads between levels, alone or with extras.</summary>
public sealed class NoAdsPopup : IPopup, IOnDemand
{
    private const string PurchaseSource = "NoAdsPopup";

    private static readonly NoAdsOfferType[] Types = [NoAdsOfferType.NoAdsPack1, NoAdsOfferType.NoAdsPack2]; // in the order of the tabs

    private NoAdsManager _noAdsManager;
    private RewardManager _rewardManager;
    private PurchaseService _store;
    private TabsUI _tabs;
    private Row _cells;
    private Label _priceText;
    private BaseButton _buttonPurchase;
    private NoAdsOfferSettings _selectedOffer;
    private Action _onDismissed;
    private bool _isDismissed;

    public static SceneObject Template() => Ui.Popup<NoAdsPopup>(popup =>
    [
        Ui.Title(no_ads_title),
        Ui.Framed(Ui.Landscape("meadow",
            Sleeper("coconut", 210).CentreAt(245, 370),
            Sleeper("garlic", 250).CentreAt(430, 370),
            Snore(34).CentreAt(520, 160),
            Snore(44).CentreAt(550, 120),
            Snore(58).CentreAt(590, 70),
            Ui.Image("icons/no-ads").Size(170).CentreAt(680, 290))).Height(420),
        Ui.Sentence(no_ads_description, 36),
        Ui.Column(0, Align.Stretch,
            popup._tabs = Tabs(),
            (popup._cells = Ui.Row(36, Align.Top)).On("ui/panel-inset", new(30, 30, 30, 30)).Height(330)),
        popup._buttonPurchase = Ui.Button(popup._priceText = Ui.Label("", 60), ButtonColor.Gold),
    ]);

    public void Construct(NoAdsManager noAdsManager, RewardManager rewardManager, PurchaseService store, SignalBus signalBus)
    {
        _noAdsManager = noAdsManager;
        _rewardManager = rewardManager;
        _store = store;
        signalBus.Subscribe<ActivateNoAdsSignal>(OnNoAdsActivated);
    }

    /// <param name="onDismissed">Runs when the player closes the popup, but not when they buy.</param>
    public void Show(NoAdsOfferType type, Action onDismissed)
    {
        _onDismissed = onDismissed;
        _selectedOffer = _noAdsManager.Settings.GetOfferOrDefault(type);
        Show();
    }

    protected override void OnInit()
    {
        _tabs.OnTabChange += tab => Select(_noAdsManager.Settings.GetOffer(Types[tab]));
        _buttonPurchase.Clicked += () => _noAdsManager.PurchaseOffer(_selectedOffer.type, PurchaseSource, OnAnswered);
        CloseButton.Clicked += () => _isDismissed = true;
    }

    protected override void OnBeforeShow()
    {
        _isDismissed = false;
        _tabs.Object.Active = Types.All(type => _noAdsManager.Settings.GetOffer(type) != null);
        _tabs.SelectTab(Array.IndexOf(Types, _selectedOffer.type));
        Select(_selectedOffer);
    }

    protected override void OnHide()
    {
        if (_isDismissed)
            Invoker.InvokeOnceSafe(ref _onDismissed);
    }

    private static TabsUI Tabs()
    {
        var alone = Ui.InsetTab("icons/no-ads");
        var withMore = Ui.InsetTab("icons/gift");
        return Ui.Row(0, Align.Stretch, alone.Grow(), withMore.Grow()).Height(84)
            .Object.Add(new TabsUI(new(alone, null), new(withMore, null)));
    }

    private static SceneObject Sleeper(string hero, float height)
    {
        var sleeper = Ui.Figure(hero, height);
        sleeper.Mood = "sleep";
        return sleeper.Also(new Animator { IsUnscaled = true });
    }

    private static SceneObject Snore(float size) => Ui.Label("Z", size).Turn(-12).Also(new Drifting());

    private void Select(NoAdsOfferSettings offer)
    {
        _selectedOffer = offer;
        _priceText.Text = _store.GetPriceText(offer.product);
        _cells.Object.DestroyChildren();
        var extras = offer.rewards.FindAll(reward => reward.type != RewardType.NoAds);
        _cells.With(Ui.Image("icons/no-ads").Size(extras.Count == 0 ? 230 : 213));
        foreach (var extra in extras)
        {
            var cell = Ui.RewardCell(213);
            _rewardManager.Show(cell, extra);
            _cells.With(Ui.Column(8, cell, extra.currency.currency.type == CurrencyType.SkipIts ? Ui.Sentence(ad_free_card, 26).Width(230) : null));
        }
    }

    private void OnAnswered(Result result)
    {
        if (result.IsSuccess)
            Hide();
        else if (!result.IsCancelled)
            Toast.Show(result.Message);
    }

    // It was bought, here or elsewhere, so it was not dismissed.
    private void OnNoAdsActivated(ActivateNoAdsSignal _)
    {
        if (Shown)
            Hide();
    }

    /// <summary>Lets a Z rise from a sleeper, again and again.</summary>
    private sealed class Drifting : UIEffect
    {
        private const float Way = 40;
        private const float Seconds = 2.4f;

        protected override IEnumerable<Tween> Play()
        {
            var (label, place) = (Object.Get<Label>(), Rect.AnchoredPosition);
            Rect.AnchoredPosition = place - new Vector2(0, Way / 2);
            label.Alpha = 1;
            yield return Rect.MoveAnchoredYTo(place.Y + Way / 2, Seconds).Loops(-1).Unscaled().OnKill(() => Rect.AnchoredPosition = place);
            yield return label.FadeTo(0, Seconds).Ease(Ease.InQuad).Loops(-1).Unscaled();
        }
    }
}
