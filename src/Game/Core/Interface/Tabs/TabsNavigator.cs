namespace TobHelper;

/// <summary>Leads to any page, however deep it lies within other pages.</summary>
public sealed class TabsNavigator : Component, ISceneService
{
    public void ShowTabContent(TabContentType type)
    {
        var tabs = Object.FindAll<TabsUI>().First(tabs => tabs.GetTabContent(type) != null);
        if (tabs.Object.FindAbove<TabContentUI>() is { } page)
            ShowTabContent(page.TabContentType);
        tabs.ShowTabContent(type);
    }
}
