namespace Sproutmere;

/// <summary>The worn runes on the menu, to look at.</summary>
public sealed class MainMenuRuneDeckView : TabContentUI
{
    private const float SlotScale = 0.78f;

    private readonly RuneEquippedSlotView[] _slots = [.. RuneManager.AllCategories.Select(RuneEquippedSlotView.Template)];
    private RuneUIBridge _bridge;
    private SignalBus _signalBus;

    public override TabContentType TabContentType => TabContentType.Undefined; // no other screen leads here

    public static MainMenuRuneDeckView Template() =>
        Ui.View<MainMenuRuneDeckView>(deck => Ui.Row(110, [.. deck._slots.Select(slot => Ui.Scaled(SlotScale, slot))]));

    public void Construct(RuneUIBridge bridge, SignalBus signalBus) => (_bridge, _signalBus) = (bridge, signalBus);

    protected override void OnCreated()
    {
        foreach (var slot in _slots)
            slot.Item.OnClicked += item => Scene.Popup<RuneInfoPopup>().Show(item.Model);
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<RuneEquipmentChangedSignal>(OnEquipmentChanged);
        _signalBus.Subscribe<RunesChangedSignal>(OnRunesChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<RuneEquipmentChangedSignal>(OnEquipmentChanged);
        _signalBus.Unsubscribe<RunesChangedSignal>(OnRunesChanged);
    }

    private void OnEquipmentChanged(RuneEquipmentChangedSignal signal) => Refresh();

    private void OnRunesChanged(RunesChangedSignal signal) => Refresh();

    private void Refresh()
    {
        var runes = _bridge.GetOwnedRunes();
        foreach (var slot in _slots)
            slot.Bind(runes);
    }
}
