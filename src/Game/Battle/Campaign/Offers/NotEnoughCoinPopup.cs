using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Lets the player pay for a reroll without coins: with an ad, once a battle, or with another currency.</summary>
public sealed class NotEnoughCoinPopup : IPopup
{
    private const string SourceName = "RerollNotEnoughCoinPopup";

    private readonly Image _adPicture = Ui.Image("icons/ad");
    private readonly Label _adWord = Ui.Sentence("");
    private SceneObject _containerAd;
    private RewardedAdButton _buttonRewarded;
    private PayButton _buttonCurrency;

    private SegmentationConfigProvider _segmentation;
    private CurrencyManager _currencies;
    private SignalBus _signalBus;
    private Action<RerollType> _onHidden;
    private Currency _required;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Coin, _required.type, CurrencyType.SkipIts];

    protected override bool PausesGame => true; // or a new level would bring perks, perhaps free rerolls, while he pays

    public static SceneObject Template() => Ui.Popup<NotEnoughCoinPopup>(popup =>
    [
        Ui.Title(more_coins_title),
        Ui.Sentence(more_coins_info),
        Ui.Row(24,
            popup._containerAd = Card(popup._adPicture, popup._adWord, popup._buttonRewarded = Ui.AdButton(claim, RewardedAdUnits.REROLL_COIN)),
            Card(Ui.Image("icons/gem-heap"), Ui.Sentence(gems), popup._buttonCurrency = Ui.PayButton(buy, ButtonColor.Gold))),
    ]);

    public void Construct(SignalBus signalBus, SegmentationConfigProvider segmentation, CurrencyManager currencies)
    {
        (_signalBus, _segmentation, _currencies) = (signalBus, segmentation, currencies);
        signalBus.Subscribe<ShowNotEnoughCoinPopupSignal>(OnAsked);
    }

    protected override void OnInit()
    {
        _buttonRewarded.SetSource(SourceName).SetOnResolved(isEarned =>
        {
            if (isEarned)
                Pay(RerollType.RewardedAd);
        });
    }

    protected override void OnEnabled() => _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    protected override void OnBeforeShow()
    {
        ShowAd();
        _containerAd.Active = _segmentation.RerollCoinRVEnabled && !_buttonRewarded.IsLimitReached();
        _buttonCurrency.Offer(_required, ResourceInfo.Sink(ResourceSink.Reroll, ""), () => Pay(RerollType.Gem));
    }

    private static SceneObject Card(Image picture, Label word, BaseButton button) =>
        Ui.OfferCard(picture, button, word.Object).Grow(0).Width(380).Height(480);

    // The counter above sells skip-its.
    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (signal is { type: CurrencyType.SkipIts, value: >= 0 })
            ShowAd();
    }

    private void ShowAd()
    {
        var hasSkipIt = _currencies.Has(CurrencyType.SkipIts, 1);
        _adPicture.Picture = hasSkipIt ? Ui.IconOf(CurrencyType.SkipIts) : Art.Get("icons/ad");
        _adWord.Text = LocalizationService.Get(hasSkipIt ? skip_it : watch_ad);
    }

    private void OnAsked(ShowNotEnoughCoinPopupSignal signal)
    {
        _onHidden = signal.onHide;
        _required = new(signal.requiredCurrencyType, signal.requiredCurrencyAmount);
        _buttonRewarded.SetMaxUsage(signal.rewardedAdLimit).SetUsedCount(signal.rewardedAdUsedCount);
        Show();
    }

    private void Pay(RerollType type)
    {
        Invoker.InvokeOnce(ref _onHidden, type);
        Hide();
    }
}

/// <param name="onHide">Is called with the way of payment, and only if the player has paid.</param>
public readonly record struct ShowNotEnoughCoinPopupSignal(
    Action<RerollType> onHide, CurrencyType requiredCurrencyType, int requiredCurrencyAmount, int rewardedAdLimit, int rewardedAdUsedCount);
