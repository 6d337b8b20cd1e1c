namespace Sproutmere;

/// <summary>A tab on the upper edge of the shop. It is gone while none of its sections is shown.</summary>
public sealed class ShopSectionNavButton : Component
{
    private IReadOnlyList<ShopSection> _sections;
    private TabButtonUI _tab;
    private Badge _notificationIcon;

    internal static ShopSectionNavButton Template(ShopTab tab, CombinedShopContentView page) => Ui.View<ShopSectionNavButton>(button =>
    {
        button._sections = tab.Sections;
        button._tab = Ui.SheetTab(tab.Icon);
        button._tab.Clicked += () => page.FocusToSection(button.GetPreferredSection());
        return Ui.Area(button._tab.With((button._notificationIcon = Ui.Badge()).At(top: -2, right: -12)));
    });

    /// <param name="active">The section in view.</param>
    internal void SetActive(ShopSection active)
    {
        Object.Active = _sections.Any(section => section.IsShown);
        var isActive = _sections.Contains(active);
        if (isActive == _tab.IsSelected)
            return;

        _tab.ChangeSelectionState(isActive);
        _tab.Interactable = true; // from the middle of a section, it leads back to its head
        _notificationIcon.IsOn = false;
    }

    internal void UpdateNotification() =>
        _notificationIcon.IsOn = !_tab.IsSelected && _sections.Any(section => section.View.GetClaimableCount() > 0);

    protected override void OnCreated() => _tab.ChangeSelectionState(false);

    /// <summary>Where something can be taken, or else the first one.</summary>
    private ShopSection GetPreferredSection()
    {
        var shown = _sections.Where(section => section.IsShown);
        return shown.FirstOrDefault(section => section.View.GetClaimableCount() > 0) ?? shown.First();
    }
}
