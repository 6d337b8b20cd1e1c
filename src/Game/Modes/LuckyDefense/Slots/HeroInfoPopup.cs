using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>Two buttons below a slot: merge its heroes, or sell one of them. The fight goes on.</summary>
public sealed class HeroInfoPopup : PassingPopup, IOnDemand
{
    private const float Margin = 16; // from the edges of the screen
    private const float Distance = 164; // from the middle of the slot
    private const float Width = 420;

    private SceneObject _buttons;
    private BaseButton _mergeButton;
    private PriceButton _sellButton;
    private Slot _viewingSlot;

    private SummonManager _summons;
    private SlotMarks _marks;
    private LuckyDefenseSettings _settings;

    protected override AudioType ShowSound => AudioType.UIClick;

    protected override bool TakesPress => false; // whoever calls the next hero is in the middle of a fight

    public static SceneObject Template() => Ui.Overlay<HeroInfoPopup>(popup =>
    [
        popup._buttons = Ui.Row(14,
            popup._mergeButton = Ui.Button(Ui.Area(Ui.Image("icons/merge").Size(84).CentreAt(84, 36), Ui.Label(mergeable, 40).Size(176, 46).CentreAt(84, 92))).Size(200, 142),
            popup._sellButton = Ui.PriceButton(Ui.Label(sell, 42), ButtonColor.Red).Size(200, 142)).Size(Width, 142).CentreAt(0, 0).Solid(),
    ]);

    public void Construct(SummonManager summons, SlotMarks marks, LuckyDefenseSettings settings) => (_summons, _marks, _settings) = (summons, marks, settings);

    public void View(Slot slot)
    {
        _viewingSlot = slot;
        _marks.Choose(slot);
        Show();
    }

    protected override void OnInit()
    {
        Window = (UiRect)_buttons.Transform;
        _mergeButton.Clicked += MergeClicked;
        _sellButton.Clicked += SellClicked;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        var place = Loop.Display.ToScreen(_viewingSlot.Transform.Point);
        var x = Math.Clamp(place.X, Margin + Width / 2, Screen.Width - Margin - Width / 2);
        var isBelow = place.Y > 650; // the last row has no room below it
        _buttons.CentreAt(x, Screen.Height - place.Y + (isBelow ? Distance : -Distance));
        Refresh();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Refresh();
    }

    protected override void OnHide()
    {
        _viewingSlot = null;
        _marks.Choose(null);
    }

    private void Refresh()
    {
        if (_viewingSlot?.FirstHero is not { } hero)
            return;

        var price = _settings.GetSellPrice(hero.Rarity, hero.Rank);
        _sellButton.SetPrice(Ui.IconOf(price.type), $"+{GameUtilities.ChangeMoneyFormat(price.amount)}");
        _mergeButton.IsGrey = !(_mergeButton.Interactable = _summons.CanMerge(_viewingSlot));
    }

    private void MergeClicked()
    {
        _marks.Choose(null);
        _summons.Merge(_viewingSlot);
        Hide();
    }

    private void SellClicked()
    {
        _summons.Sell(_viewingSlot);
        if (_viewingSlot.FirstHero == null)
            Hide();
        else
            _marks.Choose(_viewingSlot);
    }
}
