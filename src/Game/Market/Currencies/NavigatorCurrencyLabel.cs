namespace TobHelper;

/// <summary>Leads from a counter to the shop for its currency. If the scene has no shop, the button is hidden.</summary>
public sealed class NavigatorCurrencyLabel(CurrencyType type, BaseButton button) : Component
{
    private TabsNavigator _tabsNavigator;

    public void Construct(TabsNavigator tabsNavigator = null)
    {
        _tabsNavigator = tabsNavigator;
        button.Object.Active = tabsNavigator?.Has(TabContentType.Shop) == true;
        button.Clicked += () => Navigate(type);
    }

    public void Navigate(CurrencyType type)
    {
        if (Object.FindAbove<IPopup>() is { Shown: true } popup)
            popup.Hide();
        _tabsNavigator.ShowTabContent(TabContentType.Shop);
    }
}
