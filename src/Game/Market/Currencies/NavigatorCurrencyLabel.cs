namespace TobHelper;

/// <summary>Leads from a counter to where more of its currency is sold. Without a shop in the scene, its button is not there.</summary>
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
