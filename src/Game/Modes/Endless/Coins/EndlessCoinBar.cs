using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The player's coins, the next payment on its way, and how fast they come. An ad brings some at once.</summary>
public sealed class EndlessCoinBar : Component
{
    private const float Height = 62;

    private BarFill _fill;
    private CurrencyLabel _coins;
    private LocalizedRichText _timeText;
    private RewardedAdButton _adButton;
    private Label _rewardedCoinText;
    private float _shownRate;
    private EndlessCoinHandler _coinHandler;
    private EndlessModeSettings _settings;

    /// <summary>Where coins fly.</summary>
    public CurrencyLabel Coins => _coins;

    /// <summary>For lessons that talk of the coins.</summary>
    internal UIBreathEffect Breath { get; } = new() { Enabled = false };

    public static EndlessCoinBar Template() => Ui.View<EndlessCoinBar>(bar => Ui.Area(
        bar._coins = Ui.View<CurrencyLabel>(label =>
        {
            label.Type = CurrencyType.Coin;
            label.Icon = Ui.Image("icons/coin").Also(new Attractor());
            label.ValueText = Ui.Label("0", 48);
            return Ui.Area(
                (bar._fill = Ui.Bar("gold", Height)).At(left: 40, right: 0),
                label.ValueText.At(left: 130),
                label.Icon.Size(96).At(left: 0)).Size(646, 96).At(left: 40).Also(bar.Breath);
        }),
        Ui.Pill(bar._timeText = Ui.Label(time_with_s), Height).At(left: 696, right: 224),
        AdButton(bar).Size(190, 104).At(right: 24)).Size(Screen.Width, 104));

    public void Construct(EndlessCoinHandler coinHandler, EndlessModeSettings settings, SignalBus signalBus)
    {
        (_coinHandler, _settings) = (coinHandler, settings);
        signalBus.Subscribe<StageEndedSignal>(_ => _adButton.Interactable = false); // nobody pays for coins that buy nothing any more
    }

    protected override void OnCreated()
    {
        _rewardedCoinText.Text = $"+{_settings.CoinPerAd}";
        _adButton.SetMaxUsage(_settings.TotalAdAllowed).SetSource($"{ResourceFrom.RereDiridovo}").SetOnResolved(OnAdResolved);
    }

    protected override void OnUpdate()
    {
        _fill.SetFill(_coinHandler.Ratio, animate: false);
        if (_coinHandler.CoinsPerSecond != _shownRate)
            ShowRate();
    }

    private void ShowRate()
    {
        _shownRate = _coinHandler.CoinsPerSecond;
        _timeText.SetValue($"{_shownRate:0.0}").SetText();
    }

    private static RewardedAdButton AdButton(EndlessCoinBar bar)
    {
        var sign = Ui.AdSign();
        return bar._adButton = Ui.AdButton(
            RewardedAdUnits.SEED_SHOWDOWN_COIN, sign, ButtonColor.Green, Ui.Row(8, bar._rewardedCoinText = Ui.Label("", 44), sign).At(bottom: 20));
    }

    private void OnAdResolved(bool isSeen)
    {
        if (!isSeen)
            return;

        _coinHandler.PayForAd();
        _adButton.SetUsedCount(_coinHandler.AdsWatched).SetGreyscale(_adButton.IsLimitReached());
    }
}
