using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Exchanges gems for the seed tokens that are missing for an upgrade.</summary>
public sealed class ConversionPopup : IPopup
{
    private const float MinimumConvertibleSeedTokenNeed = 1;

    private readonly Label _requiredCostText = Ui.Words("", 38);
    private readonly Label[] _offerRewardTexts = [Ui.Label("", 76), Ui.Label("", 76)];
    private readonly PriceButton[] _offerButtons = [Ui.PriceButton(buy), Ui.PriceButton(buy, ButtonColor.Gold)];
    private readonly ConversionSettings _settings = new();
    private ConversionOffer[] _offers;
    private CurrencyManager _currencyManager;
    private RewardManager _rewardManager;
    private SignalBus _signalBus;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.SeedToken, CurrencyType.Gem];

    public static SceneObject Template() => Ui.Popup<ConversionPopup>(popup =>
    [
        Ui.Title(conversion_title),
        Ui.Row(24, Ui.Image("icons/offer/conversion").Size(124), popup._requiredCostText.Grow()),
        Ui.Row(24,
            Ui.OfferCard("icons/pile/seed-3", popup._offerButtons[0], popup._offerRewardTexts[0]),
            Ui.OfferCard("icons/pile/seed-4", popup._offerButtons[1], popup._offerRewardTexts[1])),
    ]);

    public void Construct(CurrencyManager currencyManager, RewardManager rewardManager, SignalBus signalBus)
    {
        (_currencyManager, _rewardManager, _signalBus) = (currencyManager, rewardManager, signalBus);
        signalBus.Subscribe<OpenConversionPopupSignal>(OnAsked);
    }

    protected override void OnInit()
    {
        for (var i = 0; i < _offerButtons.Length; i++)
        {
            var index = i;
            _offerButtons[i].Clicked += () => Buy(index);
        }
    }

    protected override void OnEnabled() => _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    private void OnAsked(OpenConversionPopupSignal signal)
    {
        var missing = signal.requiredSeedToken - _currencyManager.Get(CurrencyType.SeedToken);
        if (missing < MinimumConvertibleSeedTokenNeed)
            return;

        _offers = ConversionOffer.GetOffers(missing, _settings);
        _requiredCostText.Text = LocalizationService.Get(conversion_description, $"{missing:F0}");
        foreach (var (offer, text) in _offers.Zip(_offerRewardTexts))
            text.Text = $"{offer.rewardAmount:F0}";
        ShowPrices();
        Show();
    }

    private void ShowPrices()
    {
        foreach (var (offer, button) in _offers.Zip(_offerButtons))
            button.SetPrice(Ui.IconOf(CurrencyType.Gem), $"{offer.cost:F0}", CanPay(offer));
    }

    private void Buy(int index)
    {
        var offer = _offers[index];
        if (!CanPay(offer))
        {
            Toast.Show(LocalizationService.Get(not_enough_gems_toast));
            return;
        }

        var source = $"option_{index + 1}";
        _currencyManager.Remove(new(CurrencyType.Gem, offer.cost), ResourceInfo.Sink(ResourceSink.Conversion, source));
        _rewardManager.ClaimWithPopup(
            RewardData.Of(CurrencyType.SeedToken, MathF.Round(offer.rewardAmount)), ResourceInfo.Source(ResourceFrom.Conversion, source));
        Hide();
    }

    private bool CanPay(ConversionOffer offer) => _currencyManager.Has(new(CurrencyType.Gem, offer.cost));

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => ShowPrices();
}
