using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A seed pack in the shop. For an ad it has a button of its own, beside its price or in place of it.</summary>
public sealed class ShopPacksSectionItemView : Component
{
    private const float SecondsToSee = 1;
    private const float CardWidth = 321;
    private const float AdButtonWidth = 112;

    private GoodsCard _card;
    private Label _worldText;
    private Label _limitText;
    private BaseButton _infoButton;
    private RewardedAdButton _adButton;
    private RemainingTimeLabel _timeToFree;
    private RemainingTimeLabel _timeToAd;
    private ShopPacksSectionManager _manager;
    private CurrencyManager _currencies;
    private ChapterManager _chapterManager;
    private SignalBus _signalBus;
    private ShopPackSettings _pack;
    private float _secondsSeen;

    public static ShopPacksSectionItemView Template(ShopPackSettings pack) => Ui.View<ShopPacksSectionItemView>(view =>
    {
        view._pack = pack;
        var adSign = Ui.AdSign(66);
        view._card = Ui.GoodsCard(262,
            Ui.Image($"icons/pack/{pack.rarity}".ToLowerInvariant()).Size(146).CentreAt(80, 84),
            Ui.Label("x1", 38).CentreAt(44, 134),
            (view._infoButton = Ui.InfoButton()).Size(46).CentreAt(282, 38),
            Ui.Column(2, Align.Right | Align.Bottom,
                view._worldText = Ui.Label("", 28),
                view._limitText = Ui.Label("", new TextStyle { Size = 28, Fill = Color.Parse("#FFE27A") }),
                view._timeToFree = Ui.RingCountdown(34, "icons/gift"),
                view._timeToAd = Ui.Countdown(38, "icons/ad")).Size(160, 92).At(right: 26, top: 62),
            (view._adButton = Ui.AdButton($"{pack.type}", adSign, ButtonColor.Green, adSign.At(bottom: 14)))
                .Size(pack.isForSale ? AdButtonWidth : CardWidth - 26, 88).At(left: 13, bottom: 17));
        return view._card;
    });

    public void Construct(
        ShopPacksSectionManager manager, CurrencyManager currencies, ChapterManager chapterManager, SignalBus signalBus) =>
        (_manager, _currencies, _chapterManager, _signalBus) = (manager, currencies, chapterManager, signalBus);

    protected override void OnCreated()
    {
        _card.Clicked += Take;
        _infoButton.Clicked += () => _signalBus.Fire(new ShowPackDropInfoPopupSignal(_manager.GetPack(_pack).GetSettings()));
        _adButton.SetPrecondition(() => _manager.WhyNoAd(_pack)).SetOnResolved(isEarned =>
        {
            if (isEarned)
                _manager.ClaimForAd(_pack);
        });
        _timeToFree.SetDuration(_manager.SecondsPerFree);
        _timeToFree.OnFinish += _ => Refresh();
        _timeToAd.OnFinish += _ => Refresh();
    }

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<ShopPackClaimedSignal>(OnClaimed);
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        Refresh();
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<ShopPackClaimedSignal>(OnClaimed);
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    // The player has noticed the ad once its pack stood in the middle of the screen for a while.
    protected override void OnUpdate()
    {
        var isSeen = _pack.isForAds && _card.Rect.WorldBox.Centre.Y is > Screen.Height * 0.2f and < Screen.Height * 0.8f;
        _secondsSeen = isSeen ? _secondsSeen + Loop.Time.UnscaledDelta : 0;
        if (_secondsSeen >= SecondsToSee && _manager.ShouldNotifyRewardedAd(_pack))
            _manager.MarkRewardedAdSeen(_pack);
    }

    private void Take()
    {
        if (!_pack.isForSale && _adButton.Object.Active)
            _adButton.Click();
        else
            _manager.TryPurchasePack(_pack);
    }

    private void OnClaimed(ShopPackClaimedSignal _) => Refresh();

    private void OnCurrencyChanged(CurrencyChangedSignal _) => Refresh();

    private void Refresh()
    {
        var (isUnlocked, isFree) = (_manager.IsUnlocked(_pack), _manager.CanClaimFree(_pack));
        _card.Condition = isUnlocked ? "" : LocalizationService.Get(unlocks_world_with_number, _pack.unlockWorldTier);
        _card.Rarity = isFree ? Rarity.Uncommon : Rarity.Common;
        _card.IsWaiting = isFree;
        if (isFree)
            _card.ShowFree();
        else if (_pack.isForSale)
            _card.ShowPrice(_pack.cost, _currencies.Has(_pack.cost));
        else
            _card.ShowCost("");

        _worldText.Text = LocalizationService.Get(world_with_number, _chapterManager.EndlessWorldIndex, CaseStyle.TitleCase);
        _limitText.Text = LocalizationService.Get(daily_limit_with_number, _manager.CountSalesLeft(_pack), _pack.currencyDailyPurchaseLimit);
        _limitText.Object.Active = isUnlocked && _pack.currencyDailyPurchaseLimit > 0;

        ShowTime(_timeToFree, isUnlocked && !isFree && _manager.HasFree(_pack), () => _manager.GetSecondsToFree(_pack));
        ShowAd(_pack.isForAds && isUnlocked && !isFree);
        _worldText.Object.Active = isUnlocked && !_timeToFree.Object.Active && !_timeToAd.Object.Active;
    }

    private void ShowAd(bool isOffered)
    {
        var isWaiting = isOffered && _manager.GetSecondsToAd(_pack) > 0;
        _adButton.Object.Active = isOffered;
        _adButton.SetGreyscale(isWaiting);
        _card.Plate.At(left: isOffered ? AdButtonWidth + 21 : 13, right: 13, bottom: 17);
        ShowTime(_timeToAd, isWaiting, () => _manager.GetSecondsToAd(_pack));
    }

    private static void ShowTime(RemainingTimeLabel label, bool isShown, Func<float> seconds)
    {
        label.Object.Active = isShown;
        label.SetRemainingTimeFetcher(seconds);
    }
}
