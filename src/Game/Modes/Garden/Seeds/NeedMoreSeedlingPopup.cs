using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>More seeds for an ad or for gems, each some times a day.</summary>
public sealed class NeedMoreSeedlingPopup : IPopup, IOnDemand
{
    private readonly RewardedAdButton _claimAdButton = Ui.AdButton(claim, RewardedAdUnits.SEED_MAIN);
    private readonly PriceButton _claimGemButton = Ui.PriceButton(buy, ButtonColor.Gold);
    private EnergyOffer _adOffer;
    private EnergyOffer _gemOffer;
    private SeedManager _seeds;
    private Cashier _cashier;

    protected internal override IReadOnlyList<Enum> Spotlights => [GardenSupply.Seeds, CurrencyType.Gem];

    public static SceneObject Template() => Ui.Popup<NeedMoreSeedlingPopup>(popup =>
    [
        Ui.Title(garden_more_seeds),
        Ui.Row(34, Align.Stretch,
            popup._adOffer = Ui.EnergyOffer("icons/garden/seedling", popup._claimAdButton),
            popup._gemOffer = Ui.EnergyOffer("icons/garden/seedling", popup._claimGemButton)),
    ]).With(Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false).At(top: 126, right: 60));

    public void Construct(SeedManager seeds, Cashier cashier) => (_seeds, _cashier) = (seeds, cashier);

    protected override void OnInit()
    {
        _claimAdButton.SetSource(nameof(NeedMoreSeedlingPopup)).SetMaxUsage(_seeds.PopupMaxAdClaimAmount)
            .SetPrecondition(() => FindObstacle(_seeds.GetPopupAdRemainingAmount())).SetOnResolved(OnAdSeen);
        _claimGemButton.ClickSound = CloseButton.ClickSound = AudioType.TouchFieldGarden;
        _claimGemButton.Clicked += Buy;
        Object.Add(new NewDay(Refresh)); // all offers are there again, at the first price
    }

    protected override void OnBeforeShow() => Refresh();

    private void Refresh()
    {
        var (adsLeft, price) = (_seeds.GetPopupAdRemainingAmount(), _seeds.PopupGemCost);
        _claimAdButton.SetUsedCount(_seeds.PopupMaxAdClaimAmount - adsLeft);
        _adOffer.Show($"+{_seeds.PopupAdSeedGainAmount}", adsLeft);
        _claimGemButton.SetPrice(CurrencyType.Gem, price, _cashier.CanPay(new(CurrencyType.Gem, price)));
        _gemOffer.Show($"+{_seeds.PopupPurchaseSeedGainAmount}", _seeds.GetPopupPurchaseRemainingAmount());
        _claimAdButton.Interactable = _claimGemButton.Interactable = true; // they say why there is nothing
    }

    private void OnAdSeen(bool isEarned)
    {
        if (!isEarned)
            return;

        _seeds.ClaimPopupAd();
        Hide();
    }

    private void Buy()
    {
        if (FindObstacle(_seeds.GetPopupPurchaseRemainingAmount()) is { } reason)
        {
            Toast.Show(reason);
            return;
        }

        var sink = ResourceInfo.Sink(ResourceSink.Main, nameof(NeedMoreSeedlingPopup));
        if (!_cashier.TryPay(new(CurrencyType.Gem, _seeds.PopupGemCost), sink, onGemsBought: Refresh))
            return;

        _seeds.ClaimPopupPurchase();
        Hide();
    }

    private static string FindObstacle(int left) => left > 0 ? null : LocalizationService.Get(no_usage_left);
}
