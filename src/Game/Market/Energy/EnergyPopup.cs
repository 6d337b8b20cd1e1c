using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Refills energy for an ad or for gems, each some times a day.</summary>
public abstract class EnergyPopup : IPopup
{
    private EnergyOffer _adOffer;
    private EnergyOffer _gemOffer;
    private RewardedAdButton _adButton;
    private PriceButton _gemButton;
    private BaseEnergyManager _energyManager;
    private CurrencyManager _currencyManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Gem, EnergyType];

    protected abstract EnergyType EnergyType { get; }

    /// <summary>What the player wanted to play.</summary>
    protected abstract GameMode Mode { get; }

    /// <summary>Where its ads are seen, for reports.</summary>
    protected abstract string AdSource { get; }

    /// <summary>Where the energy for an ad comes from, for reports.</summary>
    protected virtual string AdEnergySource => $"{Mode}";

    public void Construct(
        MainEnergyManager mainEnergyManager, GameModesEnergyManager gameModesEnergyManager, CurrencyManager currencyManager)
    {
        _energyManager = EnergyType == EnergyType.Main ? mainEnergyManager : gameModesEnergyManager;
        _currencyManager = currencyManager;
    }

    /// <param name="adUnit">One of <see cref="RewardedAdUnits"/>.</param>
    protected static SceneObject Template<T>(string icon, string adUnit) where T : EnergyPopup, new() =>
        Ui.Popup<T>(popup =>
        [
            Ui.Title(popup.EnergyType.Title),
            Ui.Sentence(popup.EnergyType.Info, 36),
            Ui.Row(34, Align.Stretch,
                popup._adOffer = Ui.EnergyOffer(icon, popup._adButton = Ui.AdButton(claim, adUnit)),
                popup._gemOffer = Ui.EnergyOffer(icon, popup._gemButton = Ui.PriceButton(buy, ButtonColor.Gold))),
        ]);

    protected override void OnInit()
    {
        _adButton.SetSource(AdSource).SetMaxUsage(_energyManager.MaxEnergyAdClaimAmount).SetOnResolved(OnAdSeen);
        _gemButton.Clicked += Buy;
        Object.Add(new NewDay(Refresh)); // all refills are available again, at the first price
    }

    protected override void OnBeforeShow() => Refresh();

    private void Refresh()
    {
        var adsLeft = _energyManager.GetAdRemainingAmount();
        _adButton.SetUsedCount(_energyManager.MaxEnergyAdClaimAmount - adsLeft);
        _adOffer.Show($"+{_energyManager.AdEnergyGainAmount}", adsLeft);

        var cost = _energyManager.GetGemCost();
        _gemButton.SetPrice(CurrencyType.Gem, cost, _currencyManager.Has(CurrencyType.Gem, cost));
        _gemOffer.Show($"+{_energyManager.PurchaseEnergyGainAmount}", _energyManager.GetPurchaseRemainingAmount());
    }

    private void OnAdSeen(bool isEarned)
    {
        if (!isEarned)
            return;

        _energyManager.ClaimAd(AdEnergySource);
        Hide();
    }

    private void Buy()
    {
        if (_energyManager.TryPurchase($"{Mode}", onGemsBought: Refresh))
            Hide();
    }
}
