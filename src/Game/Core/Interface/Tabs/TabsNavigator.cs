namespace TobHelper;

/// <summary>Leads to any page, however deep it lies within other pages.</summary>
public sealed class TabsNavigator : Component, ISceneService
{
    /// <summary>Whether there is such a page here.</summary>
    public bool Has(TabContentType type) => FindTabs(type) != null;

    /// <summary>The tab that leads to a page, or null.</summary>
    public TabButtonUI FindTab(TabContentType type) => FindTabs(type)?.GetTabContent(type);

    public void ShowTabContent(TabContentType type)
    {
        var tabs = FindTabs(type);
        if (tabs.Object.FindAbove<TabContentUI>() is { } page)
            ShowTabContent(page.TabContentType);
        tabs.ShowTabContent(type);
    }

    private TabsUI FindTabs(TabContentType type) => Object.FindAll<TabsUI>().Find(tabs => tabs.GetTabContent(type) != null);
}
