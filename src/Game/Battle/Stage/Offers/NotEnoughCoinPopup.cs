using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Lets the player pay for a reroll in another way.</summary>
public sealed class NotEnoughCoinPopup : IPopup
{
    private PriceButton _buttonCurrency;
    private CurrencyManager _currencyManager;
    private Action<RerollType> _onHidden;
    private Currency _required;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Coin, _required.type];

    public static SceneObject Template() => Ui.Popup<NotEnoughCoinPopup>(popup =>
    [
        Ui.Title(more_coins_title),
        Ui.Sentence(more_coins_info),
        Ui.Row(0, Ui.OfferCard("icons/gem-heap", popup._buttonCurrency = Ui.PriceButton(buy, ButtonColor.Gold)).Grow(0).Width(370).Height(480)),
    ]);

    public void Construct(SignalBus signalBus, CurrencyManager currencyManager)
    {
        _currencyManager = currencyManager;
        signalBus.Subscribe<ShowNotEnoughCoinPopupSignal>(OnAsked);
    }

    protected override void OnInit() => _buttonCurrency.Clicked += OnCurrencyClicked;

    protected override void OnBeforeShow() =>
        _buttonCurrency.SetPrice(_required.type, _required.amount, _currencyManager.Has(_required));

    private void OnAsked(ShowNotEnoughCoinPopupSignal signal)
    {
        _onHidden = signal.onHide;
        _required = new(signal.requiredCurrencyType, signal.requiredCurrencyAmount);
        Show();
    }

    private void OnCurrencyClicked()
    {
        if (!_currencyManager.Has(_required))
        {
            var name = LocalizationService.Get(CurrencyManager.GetLocalizationKey(_required.type));
            Toast.Show(LocalizationService.Get(not_enough_with_parameter, name));
            return;
        }

        _currencyManager.Remove(_required, ResourceInfo.Sink(ResourceSink.Reroll, ""));
        Invoker.InvokeOnce(ref _onHidden, RerollType.Gem);
        Hide();
    }
}

/// <param name="onHide">Hears how the player paid. It stays silent when they did not.</param>
public readonly record struct ShowNotEnoughCoinPopupSignal(
    Action<RerollType> onHide, CurrencyType requiredCurrencyType, int requiredCurrencyAmount, int rewardedAdLimit, int rewardedAdUsedCount);
