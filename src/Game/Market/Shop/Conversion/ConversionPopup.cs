using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Exchanges gems for the seed tokens that are missing for an upgrade.</summary>
public sealed class ConversionPopup : IPopup, IOnDemand
{
    private const float MinimumConvertibleSeedTokenNeed = 1;

    private readonly Label _requiredCostText = Ui.Words("", 38);
    private readonly Label[] _offerRewardTexts = [Ui.Label("", 76), Ui.Label("", 76)];
    private readonly PayButton[] _offerButtons = [Ui.PayButton(buy), Ui.PayButton(buy, ButtonColor.Gold)];
    private readonly ConversionRepository _repository = ConversionRepository.Read();
    private CurrencyManager _currencyManager;
    private RewardManager _rewardManager;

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
        (_currencyManager, _rewardManager) = (currencyManager, rewardManager);
        signalBus.Subscribe<OpenConversionPopupSignal>(signal => Show(signal.requiredSeedToken));
    }

    /// <summary>Does nothing if the player has enough.</summary>
    public void Show(float requiredSeedToken)
    {
        var missing = requiredSeedToken - _currencyManager.Get(CurrencyType.SeedToken);
        if (missing < MinimumConvertibleSeedTokenNeed)
            return;

        _requiredCostText.Text = LocalizationService.Get(conversion_description, $"{missing:F0}");
        foreach (var (i, offer) in ConversionOffer.GetOffers(missing, _repository).Index())
        {
            var source = $"option_{i + 1}";
            _offerRewardTexts[i].Text = $"{offer.rewardAmount:F0}";
            _offerButtons[i].Offer(
                new(CurrencyType.Gem, offer.cost), ResourceInfo.Sink(ResourceSink.Conversion, source), () => Give(offer.rewardAmount, source));
        }

        Show();
    }

    private void Give(float seedTokens, string source)
    {
        _rewardManager.ClaimWithPopup(
            RewardData.Of(CurrencyType.SeedToken, MathF.Round(seedTokens)), ResourceInfo.Source(ResourceFrom.Conversion, source));
        Hide();
    }
}
