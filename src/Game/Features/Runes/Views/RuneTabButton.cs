namespace Sproutmere;

/// <summary>Marks the tab of the runes while one is new or can be merged.</summary>
public sealed class RuneTabButton : Component
{
    private readonly Badge _notification = Ui.Badge().At(top: -10, right: 6);
    private RuneManager _runeManager;
    private RuneUIBridge _bridge;

    public void Construct(RuneManager runeManager, RuneUIBridge bridge) => (_runeManager, _bridge) = (runeManager, bridge);

    protected override void OnCreated()
    {
        Object.With(_notification);
        Object.FindAbove<TabsUI>().OnTabChange += _ => Refresh();
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh() =>
        _notification.IsOn = _runeManager.IsUnlocked && !Object.Get<TabButtonUI>().IsSelected && _bridge.HasAnyNotification();
}
