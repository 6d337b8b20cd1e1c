using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>Calls a hero. It is grey while the coins are too few, but still says so.</summary>
public sealed class SummonButton : Component
{
    private PriceButton _button;
    private int _shownPrice = -1;
    private SummonManager _summons;

    public static SummonButton Template() =>
        Ui.View<SummonButton>(view => (view._button = Ui.PriceButton(Ui.Label(summon, 76))).Size(560, 184).Also(new UIGlareLoop()));

    public void Construct(SummonManager summons) => _summons = summons;

    protected override void OnCreated()
    {
        _button.ClickSound = AudioType.UIClick;
        _button.Clicked += () => _summons.TrySummon();
    }

    protected override void OnUpdate()
    {
        var isGrey = !_summons.CanAffordCurrentSummon;
        if (_button.IsGrey == isGrey && _shownPrice == _summons.CurrentPrice)
            return;

        (_button.IsGrey, _shownPrice) = (isGrey, _summons.CurrentPrice);
        _button.SetPrice(CurrencyType.DefenseCoin, _shownPrice, isAffordable: !isGrey);
    }
}
