using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The page of the runes: three are worn by all heroes of the deck together, the others lie below.</summary>
public sealed class RunesContentView : TabContentUI
{
    private const int HeroPlaces = 5;
    private const float FlightSeconds = 0.45f;

    private readonly RuneEquippedSlotView[] _equippedSlots = [.. RuneManager.AllCategories.Select(RuneEquippedSlotView.Template)];
    private readonly MainMenuSoldierSlotView[] _heroes = [.. Enumerable.Range(0, HeroPlaces).Select(MainMenuSoldierSlotView.Template)];

    private RunePowerBarView _powerBar;
    private BaseButton _infoButton;
    private RuneFilterDropdown _filter;
    private Label _emptyLabel;
    private BaseButton _mergeButton;
    private Badge _mergeNotification;
    private SceneObject _flight; // keeps the pointer away
    private RuneItemView _flyingItem;

    private List<RuneItemModel> _runes;
    private RuneUIBridge _bridge;
    private RuneManager _runeManager;
    private SignalBus _signalBus;

    /// <summary>After each time the page has been opened.</summary>
    public event Action OnShowed;

    public override TabContentType TabContentType => TabContentType.Runes;

    protected override string ScreenName => "main_tab_deck_runes";

    // For lessons that point at them.
    internal BaseButton PurchaseButton { get; private set; }
    internal RuneItemGrid Grid { get; private set; }

    public static SceneObject Template() => Ui.View<RunesContentView>(page => Ui.Area(
        Ui.CurrencyLabel(CurrencyType.Gem).At(left: 48, top: 38),
        Ui.Area(
            Ui.Image("ui/pill").Fill(),
            Ui.Row(114, [.. page._equippedSlots.Select(slot => Ui.Scaled(0.9f, slot))]).At(top: 22),
            Ui.Row(10, [.. page._heroes.Select(hero => hero.Object)]).At(bottom: 14)).Height(438).At(left: 36, top: 264, right: 36),
        (page.Grid = RuneItemGrid.Template()).At(32, 822, 32, 384),
        (page._emptyLabel = Ui.Sentence(no_runes_yet, 38).On("ui/panel", new(48, 36, 48, 44))).Width(760).CentreAt(540, 1180),
        Ui.Image("ui/panel-fade").Height(90).At(left: 32, right: 32, bottom: 384),
        (page._powerBar = Ui.RunePowerBar(400)).At(left: 44, top: 722)
            .With((page._infoButton = Ui.InfoButton()).At(right: 14)),
        (page.PurchaseButton = Ui.Button(rune_chests_section_title, ButtonColor.Blue, "icons/chest/rune-normal")).Size(482, 130).At(left: 46, bottom: 246),
        (page._mergeButton = Ui.Button(merge, icon: "icons/hammer")).Size(482, 130).At(right: 46, bottom: 246)
            .With((page._mergeNotification = Ui.Badge()).At(top: -14, right: -14)),
        (page._filter = RuneFilterDropdown.Template()).At(top: 728, right: 62),
        page._flight = Ui.Area(page._flyingItem = Ui.RuneStone()).Solid().Hidden()));

    public void Construct(RuneUIBridge bridge, RuneManager runeManager, SignalBus signalBus) =>
        (_bridge, _runeManager, _signalBus) = (bridge, runeManager, signalBus);

    protected override void OnInit()
    {
        Grid.OnClicked += OpenInfo;
        foreach (var slot in _equippedSlots)
            slot.Item.OnClicked += OpenInfo;
        _filter.OnFilterChanged += _ =>
        {
            ShowRunes();
            Grid.ScrollToTop();
        };
        _infoButton.Clicked += () => Scene.Popup<RuneStatsPopup>().Show();
        PurchaseButton.Clicked += () => Scene.Popup<RuneChestPurchasePopup>().Show();
        _mergeButton.Clicked += () => Scene.Popup<RuneMergePanel>().Show();
    }

    protected override void OnShow()
    {
        _signalBus.Subscribe<RunesChangedSignal>(OnRunesChanged);
        _signalBus.Subscribe<RuneEquipmentChangedSignal>(OnEquipmentChanged);
        _flight.Active = false;
        _filter.SetSelectedSilently(RuneCategory.Undefined);
        _powerBar.SetImmediate(_runeManager.GetTotalPower());
        Refresh();
        Grid.ScrollToTop();
        OnShowed?.Invoke();
    }

    protected override void OnHide()
    {
        _signalBus.Unsubscribe<RunesChangedSignal>(OnRunesChanged);
        _signalBus.Unsubscribe<RuneEquipmentChangedSignal>(OnEquipmentChanged);
        _bridge.MarkInspected(_runes.Select(rune => rune.SaveId));
    }

    private void OnRunesChanged(RunesChangedSignal signal) => Refresh();

    private void OnEquipmentChanged(RuneEquipmentChangedSignal signal) => Refresh();

    private void Refresh()
    {
        if (_flight.Active)
            return; // what flies is worn already, but seen only when it lands
        if (!IsActive)
            return; // what is found while another page of the menu is open stays new

        _runes = _bridge.GetOwnedRunes();
        foreach (var slot in _equippedSlots)
            slot.Bind(_runes);
        _mergeNotification.IsOn = _runes.Exists(rune => rune.IsMergeable);
        _powerBar.AnimateTo(_runeManager.GetTotalPower());
        ShowRunes();
    }

    /// <summary>What the heroes should wear comes first, then the best.</summary>
    private void ShowRunes()
    {
        var runes = _runes.FindAll(rune => _filter.Selected == RuneCategory.Undefined || _filter.Selected == rune.Data.runeCategory);
        _emptyLabel.Object.Active = runes.Count == 0; // who wears all of his has some
        runes.RemoveAll(rune => rune.IsEquipped);
        Grid.Refresh(
            [.. runes.OrderBy(rune => rune.EquipHint switch { RuneEquipHint.EmptySlot => 0, RuneEquipHint.Upgrade => 1, _ => 2 })],
            (cell, rune) => cell.Bind(rune, RuneItemMode.Inventory));
    }

    private void OpenInfo(RuneItemView item)
    {
        var rune = item.Model;
        Scene.Popup<RuneInfoPopup>().Show(rune, () => Change(rune));
    }

    /// <summary>Puts a rune on or takes it off.</summary>
    private void Change(RuneItemModel rune)
    {
        var power = _runeManager.GetTotalPower();
        if (rune.IsEquipped)
        {
            _runeManager.Unequip(rune.Data.runeCategory);
            PlayDeckBuffFx(power);
            return;
        }

        var slot = Array.Find(_equippedSlots, slot => slot.Category == rune.Data.runeCategory);
        _flight.Active = true;
        _runeManager.Equip(rune.SaveId);
        Fly(rune, Grid.GetView(rune.SaveId), slot.Item).Then(() =>
        {
            _flight.Active = false;
            Refresh();
            slot.Item.PlayLand();
            PlayDeckBuffFx(power);
        });
    }

    private Sequence Fly(RuneItemModel rune, RuneItemView from, RuneItemView to)
    {
        from.IsContentHidden = true;
        _flyingItem.Bind(rune);
        var place = _flyingItem.Transform;
        (place.Point, place.LocalScale) = (from.Transform.Point, Vector2.One);
        return this.Sequence()
            .Append(place.MoveTo(to.Transform.Point, FlightSeconds).Ease(Ease.InBack))
            .Join(place.ScaleTo(0.8f, FlightSeconds).Ease(Ease.InQuad))
            .Unscaled().WhileActive();
    }

    private void PlayDeckBuffFx(int powerBefore)
    {
        var power = _runeManager.GetTotalPower();
        if (power == powerBefore)
            return;

        foreach (var hero in _heroes)
            hero.PlayBuffFx(power > powerBefore);
    }
}
