namespace TobHelper;

/// <summary>A row of tabs, of which one is chosen and shows its page.</summary>
public sealed class TabsUI(params TabButtonContentPair[] tabPairs) : Component
{
    /// <summary>After another tab was chosen.</summary>
    public event Action<int> OnTabChange;

    /// <summary>Becomes true as soon as the first page is shown.</summary>
    public Observable<bool> IsBuildFinished { get; } = new(false);

    public int CurrentTab { get; private set; }
    public int DefaultTab { get; init; }

    /// <summary>Lies under the chosen tab and glides along with the choice.</summary>
    internal Image Plate { get; init; }

    public void SelectTab(int tabIndex) => Select(tabPairs[tabIndex]);

    /// <summary>Shows a page, whether its tab is locked or not.</summary>
    public void ShowTabContent(TabContentType type) =>
        Select(PairOf(type) ?? throw new ArgumentException($"No tab leads to {type}.", nameof(type)));

    /// <summary>The tab that leads to a page, or null.</summary>
    public TabButtonUI GetTabContent(TabContentType type) => PairOf(type)?.button;

    /// <summary>Puts its page away. When the tabs are shown again, they begin with the first one.</summary>
    public void Reset()
    {
        CurrentTab = DefaultTab;
        foreach (var (button, content) in tabPairs)
        {
            button.ChangeSelectionState(button.Index == DefaultTab);
            content?.Hide();
        }

        Plate?.Rect.AnchoredPosition = Plate.Rect.AnchoredPosition with { X = MiddleOf(DefaultTab) };
    }

    /// <summary>Allows or forbids changing pages.</summary>
    public void SetNavigationEnabled(bool enabled)
    {
        foreach (var (button, _) in tabPairs)
        {
            button.Interactable = enabled && !button.IsSelected;
            button.IsPale = !enabled;
        }
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < tabPairs.Length; i++)
        {
            var pair = tabPairs[i];
            pair.button.Index = i;
            pair.button.Clicked += () => Select(pair);
        }

        Reset();
    }

    // Not earlier: as long as the tabs are hidden, their pages have nothing to build or to report.
    protected override void OnEnabled()
    {
        tabPairs[CurrentTab].content?.Show();
        IsBuildFinished.Value = true;
    }

    private TabButtonContentPair PairOf(TabContentType type) =>
        Array.Find(tabPairs, pair => pair.content?.TabContentType == type);

    private void Select(TabButtonContentPair pair)
    {
        if (pair.button.Index == CurrentTab)
            return;

        var previous = tabPairs[CurrentTab];
        CurrentTab = pair.button.Index;
        previous.content?.Hide();
        pair.content?.Show();
        previous.button.ChangeSelectionState(false);
        pair.button.ChangeSelectionState(true);
        Plate?.Rect.KillTweens();
        Plate?.Rect.MoveAnchoredXTo(MiddleOf(CurrentTab), 0.25f).Ease(Ease.OutBack).Unscaled();
        OnTabChange?.Invoke(CurrentTab);
    }

    private float MiddleOf(int tab) => Rect.Width * (tab + 0.5f) / tabPairs.Length;
}

/// <param name="content">May be none.</param>
public sealed record TabButtonContentPair(TabButtonUI button, TabContentUI content);
