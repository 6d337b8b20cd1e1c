using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>The page with the token shop.</summary>
public sealed class ShopContentView : TabContentUI
{
    private const int Columns = 3;

    private IReadOnlyList<ShopItemView> _items;

    public override TabContentType TabContentType => TabContentType.Shop;

    protected override string ScreenName => "luckyroll_tab_shop";

    public static ShopContentView Template(IReadOnlyList<ShopItemData> items) => Ui.View<ShopContentView>(page =>
    {
        page._items = [.. items.Select(ShopItemView.Template)];
        return LuckyRollView.Page(lucky_roll_shop, Ui.Grid(Columns, 24, [.. page._items.Select(item => item.Object)]).At(top: 118))
            .With(Ui.CurrencyLabel(CurrencyType.BoardToken, hasShop: false).At(left: 296, top: 38));
    });

    public void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<LuckyRollWeekStartedSignal>(_ => Refresh());
        signalBus.Subscribe<CurrencyChangedSignal>(signal =>
        {
            if (signal.type == CurrencyType.BoardToken)
                Refresh();
        });
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        foreach (var item in IsActive ? _items : [])
            item.Refresh();
    }
}
