using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The stall of the day in the shop: its goods, when they change, and a button to swap them earlier.</summary>
public sealed class DailyOffersSectionView : Component, IShopSectionView
{
    private const float SecondsBetweenCards = 0.08f;

    private readonly List<DailyOfferSectionItemView> _cards = [];
    private Grid _container;
    private RewardedAdButton _refreshButton;
    private PayButton _gemRefreshButton;
    private SceneObject _refreshPlace;
    private SceneObject _gemRefreshPlace;
    private RemainingTimeLabel _timeToManualRefresh;
    private RemainingTimeLabel _timeToRefresh;
    private BaseButton _infoButton;
    private DailyOfferManager _manager;
    private SignalBus _signalBus;

    public static SceneObject Template() => Ui.View<DailyOffersSectionView>(view => Ui.ShopSection(
        "icons/offer/daily", shop_daily_offers,
        Ui.TextRow(14,
            view._refreshPlace = Swap(view._refreshButton = Ui.AdRerollButton(RewardedAdUnits.DAILY_OFFER_REFRESH)),
            view._gemRefreshPlace = Swap(view._gemRefreshButton = Ui.RerollButton(new PayButton())),
            view._timeToManualRefresh = Ui.Countdown(54, "icons/reroll"),
            view._timeToRefresh = Ui.Countdown(54),
            view._infoButton = Ui.InfoButton()),
        view._container = Ui.Grid(3, 26))).Object;

    public void Construct(DailyOfferManager manager, SignalBus signalBus) => (_manager, _signalBus) = (manager, signalBus);

    public int GetClaimableCount() => _manager.GetCurrentOffers().Count(_manager.IsClaimableWithoutCurrency);

    protected override void OnCreated()
    {
        var settings = _manager.Settings;
        _infoButton.Also(new Explanation(
            shop_daily_offers, shop_daily_offers_info, settings.OffersRefreshIntervalInHours, settings.RefreshButtonUsageIntervalInMinutes / 60));
        _refreshButton.SetSource("DailyOffersRefresh").SetOnResolved(isEarned =>
        {
            if (isEarned)
                _manager.Refresh();
        });
        _timeToRefresh.OnFinish += _ => Refresh();
        _timeToManualRefresh.OnFinish += _ => Refresh(); // when the computer wakes, both times may be over at once
    }

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<DailyOffersChangedSignal>(OnChanged);
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);
        Refresh();
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<DailyOffersChangedSignal>(OnChanged);
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);
    }

    private static SceneObject Swap(BaseButton button) => Ui.Scaled(0.68f, button.Size(296, 130));

    private void OnChanged(DailyOffersChangedSignal signal)
    {
        Refresh();
        if (!signal.AreNew)
            return;

        AudioManager.Instance.PlaySound(AudioType.CardFlipStart);
        foreach (var (place, card) in _cards.Index())
            card.TurnOver(place * SecondsBetweenCards);
    }

    private void OnCurrencyChanged(CurrencyChangedSignal _) => Refresh();

    private void OnCardsChanged(CharacterCardChangedSignal _) => Refresh();

    private void Refresh()
    {
        var offers = _manager.GetCurrentOffers();
        while (_cards.Count < offers.Count)
        {
            _cards.Add(DailyOfferSectionItemView.Template());
            _container.With(_cards[^1]);
        }

        foreach (var (place, card) in _cards.Index())
        {
            card.Object.Active = place < offers.Count;
            if (card.Object.Active)
                card.Show(offers[place]);
        }

        ShowTimes();
    }

    /// <summary>The button to swap gives way to a countdown until it may be used again.</summary>
    private void ShowTimes()
    {
        var (settings, canSwap) = (_manager.Settings, _manager.SecondsToManualRefresh <= 0);
        _refreshPlace.Active = canSwap && settings.ManualRefreshCostType == DailyOfferRefreshCostType.RewardedVideo;
        _gemRefreshPlace.Active = canSwap && settings.ManualRefreshCostType == DailyOfferRefreshCostType.Gem;
        _gemRefreshButton.Offer(
            new(CurrencyType.Gem, settings.GemRefreshCost), ResourceInfo.Sink(ResourceSink.Shop, "DailyOffersGemRefresh"), _manager.Refresh);
        _timeToManualRefresh.Object.Active = !canSwap;
        _timeToManualRefresh.SetRemainingTimeFetcher(() => _manager.SecondsToManualRefresh);
        _timeToRefresh.SetRemainingTimeFetcher(() => _manager.SecondsToRefresh);
    }
}
