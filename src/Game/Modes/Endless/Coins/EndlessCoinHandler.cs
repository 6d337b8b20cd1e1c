namespace Sproutmere;

/// <summary>Pays the player coins at even intervals, as long as the fight lasts. Perks make it more at a time, or more often.</summary>
public sealed class EndlessCoinHandler : ITickable
{
    private readonly EndlessModeSettings _settings;
    private readonly CurrencyManager _currencyManager;
    private readonly IntervalChecker _coinInterval;
    private int _coinProductionBoost;
    private bool _isTriggered;

    public EndlessCoinHandler(EndlessModeSettings settings, CurrencyManager currencyManager, SignalBus signalBus)
    {
        (_settings, _currencyManager, _coinInterval) = (settings, currencyManager, new(settings.SecondsPerCoin));
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<StageEndedSignal>(_ => _isTriggered = false);
        signalBus.Subscribe<GameplayPauseSignal>(OnPaused);
    }

    /// <summary>Coins of each payment.</summary>
    public int CoinProduction => _settings.CoinProduction + _coinProductionBoost;

    public float CoinsPerSecond => CoinProduction / _coinInterval.Interval;

    /// <summary>The share of the time to the next payment that has passed.</summary>
    public float Ratio => _isTriggered ? _coinInterval.Ratio() : 0;

    /// <summary>How often the player has watched an ad for coins.</summary>
    public int AdsWatched { get; private set; }

    public void Tick()
    {
        if (!_isTriggered || !_coinInterval.IsReady())
            return;

        Pay(CoinProduction, "CoinProduction");
        _coinInterval.Repeat(_coinInterval.Interval);
    }

    public void AddCoinProductionAmountPerk(int coins) => _coinProductionBoost += coins;

    public void AddCoinProductionSpeedPerk(float seconds) =>
        _coinInterval.Interval = MathF.Max(_settings.ShortestSecondsPerCoin, _coinInterval.Interval - seconds);

    public void PayForAd()
    {
        AdsWatched++;
        Pay(_settings.CoinPerAd, "Rewarded");
    }

    private void Pay(int coins, string source) =>
        _currencyManager.Add(CurrencyType.Coin, coins, ResourceInfo.Source(ResourceFrom.RereDiridovo, source));

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        _isTriggered = signal.state == WaveState.Playing;
        _coinInterval.Update();
    }

    private void OnPaused(GameplayPauseSignal signal)
    {
        if (signal.IsPaused)
            _coinInterval.Pause();
        else
            _coinInterval.Unpause();
    }
}
