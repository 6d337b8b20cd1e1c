namespace Sproutmere.LuckyDefense;

/// <summary>The player's coins or diamonds of this battle.</summary>
public sealed class MoneyCounter : Component
{
    private BattleCounter _counter;
    private CurrencyType _currency;
    private CurrencyManager _currencies;

    public static SceneObject Template(CurrencyType currency, float width)
    {
        var counter = BattleCounter.Template(Ui.IconOf(currency).Name, width, amount => GameUtilities.ChangeMoneyFormat(MathF.Round(amount)));
        return counter.Also(new Spotlight(currency)).Also(new MoneyCounter { _counter = counter, _currency = currency });
    }

    public void Construct(CurrencyManager currencies, SignalBus signalBus)
    {
        _currencies = currencies;
        signalBus.Subscribe<CurrencyChangedSignal>(signal =>
        {
            if (signal.type == _currency)
                _counter.Show(signal.total);
        });
        signalBus.Subscribe<InsufficientCurrencySignal>(signal =>
        {
            if (signal.CurrencyType != _currency)
                return;

            _counter.Blink();
            AudioManager.Instance.PlaySound(AudioType.ButtonError, dontDuplicate: true);
        });
    }

    protected override void OnEnabled() => _counter.Show(_currencies.GetLevelEarn(_currency), isImmediate: true);
}
