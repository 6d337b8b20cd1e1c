namespace Sproutmere;

/// <summary>
/// The menu's page of the shop: all sections in one long column, and tabs that follow the scrolling. Or each tab has a column of its own.
/// </summary>
public sealed class CombinedShopContentView : TabContentUI, ISceneService
{
    private const float HeadRoom = 22; // above a section at the upper edge
    private const float SecondsBetweenLooks = 0.5f;
    private const float SwaySeconds = 0.9f;
    private const float PopSeconds = 0.25f;
    private const float SecondsBetweenSections = 0.06f;
    private const int SectionsInView = 4; // at the top of the page

    private IReadOnlyList<ShopSection> _sections;
    private (ShopTab Tab, SceneObject Column)[] _pages = []; // if each tab has one
    private ShopSectionNavButton[] _navButtons;
    private ScrollView _scrollRect;
    private Image _awning;
    private ShopSection _asked; // by a tab or a counter, until the player scrolls
    private float _secondsToLook; // at what can be taken now
    private TabsNavigator _tabsNavigator;
    private SectionActiveRule _activeRule;

    public override TabContentType TabContentType => TabContentType.Shop;

    protected override string ScreenName => "main_tab_shop";

    /// <summary>The sections that can be scrolled to now.</summary>
    private IEnumerable<ShopSection> Present => _sections.Where(section => section.IsShown && section.Object.Parent.Active);

    private bool IsAtEnd => _scrollRect.NormalizedPosition.Y < 0.0001f;

    /// <param name="hasPages">Each tab has a page of its own.</param>
    public static SceneObject Template(IReadOnlyList<ShopTab> tabs, bool hasPages = false) => Ui.View<CombinedShopContentView>(page =>
    {
        page._sections = [.. tabs.SelectMany(tab => tab.Sections)];
        page._navButtons = [.. tabs.Select(tab => ShopSectionNavButton.Template(tab, page))];
        if (hasPages)
            page._pages = [.. tabs.Select(tab => (tab, ColumnOf(tab.Sections).Object))];
        var column = hasPages ? Ui.Column(0, Align.Stretch, [.. page._pages.Select(own => own.Column)]) : ColumnOf(page._sections);
        column.Padding = new(0, HeadRoom, 0, 60);
        page._awning = Ui.Image("ui/shop-awning");
        page._awning.Rect.Pivot = new(0.5f, 1); // it hangs
        return Ui.Area(
            Ui.Image("board/chapter-meadow-back").Fill(), Ui.Image("board/chapter-meadow-front").Fill(),
            Ui.Image("ui/panel").At(14, 250, 14, 100),
            (page._scrollRect = Ui.Scroll(column)).At(32, 256, 32, 187),
            page._awning.At(top: 0),
            Ui.Row(14, Align.Stretch, [.. page._navButtons.Select(button => button.Object.Width(hasPages ? 320 : 160))]).Height(106).At(left: 26, top: 148),
            Ui.Row(53, Ui.CurrencyLabel(CurrencyType.SeedToken), Ui.CurrencyLabel(CurrencyType.Tool), Ui.CurrencyLabel(CurrencyType.Gem))
                .At(left: 48, top: 38));

        static Column ColumnOf(IEnumerable<ShopSection> sections) =>
            Ui.Column(34, Align.Stretch, [.. sections.Select(section => section.Object)]);
    });

    public void Construct(TabsNavigator tabsNavigator, ShopSettings settings) => (_tabsNavigator, _activeRule) = (tabsNavigator, settings.ActiveRule);

    /// <summary>Opens the shop where a currency is sold. As long as the shop is locked, its tab says why.</summary>
    public void Open(CurrencyType currency)
    {
        var tab = _tabsNavigator.FindTab(TabContentType);
        if (tab.IsLocked)
        {
            tab.Click();
            return;
        }

        _tabsNavigator.ShowTabContent(TabContentType);
        FocusToSection(currency switch
        {
            CurrencyType.Gem => ShopSectionType.Gems,
            CurrencyType.SeedToken => ShopSectionType.Seeds,
            CurrencyType.Tool => ShopSectionType.Tools,
            CurrencyType.SkipIts => ShopSectionType.SkipIts,
            _ => ShopSectionType.Undefined,
        });
    }

    /// <summary>Scrolls to a section. One that isn't shown now leaves the page as it is.</summary>
    public void FocusToSection(ShopSectionType type)
    {
        if (type != ShopSectionType.Undefined && _sections.FirstOrDefault(section => section.Type == type && section.IsShown) is { } section)
            FocusToSection(section);
    }

    /// <summary>How much can be taken for nothing in the whole shop.</summary>
    public int GetClaimableCount() => _sections.Sum(section => section.View.GetClaimableCount());

    internal void FocusToSection(ShopSection section)
    {
        ShowPageOf(section);
        section.Object.Transform.KillTweens(complete: true); // it may just be popping up
        _scrollRect.ShowFromTop(section.Object, HeadRoom);
        _asked = section;
        UpdateActiveNav();
    }

    protected override void OnInit() => _scrollRect.Scrolled += OnScrolled;

    protected override void OnShow()
    {
        ShowPageOf(_sections[0]);
        _scrollRect.NormalizedPosition = Vector2.One;
        _asked = null;
        UpdateActiveNav();
        Appear();
    }

    protected override void OnUpdate()
    {
        _secondsToLook -= Loop.Time.UnscaledDelta;
        if (_secondsToLook > 0)
            return;

        _secondsToLook = SecondsBetweenLooks;
        UpdateActiveNav(); // a section goes when the player has bought all of it
        foreach (var button in _navButtons)
            button.UpdateNotification();
    }

    /// <summary>The awning sways once, and the sections in view pop up one after another.</summary>
    private void Appear()
    {
        _awning.Transform.KillTweens(complete: true);
        _awning.Transform.PunchScale(new Vector2(0, 0.1f), SwaySeconds, vibrato: 3).Unscaled();
        foreach (var (place, section) in Present.Take(SectionsInView).Index())
        {
            var transform = section.Object.Transform;
            transform.KillTweens();
            transform.LocalScale = new(0.92f);
            transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Delay(place * SecondsBetweenSections).Unscaled();
        }
    }

    private void ShowPageOf(ShopSection section)
    {
        foreach (var (tab, column) in _pages)
            column.Active = tab.Sections.Contains(section);
    }

    private void OnScrolled()
    {
        if (!IsAtEnd)
            _asked = null;
        UpdateActiveNav();
    }

    private void UpdateActiveNav()
    {
        var active = GetActiveSection();
        foreach (var button in _navButtons)
            button.SetActive(active);
    }

    /// <summary>
    /// The section whose upper edge is nearest to that of the view, or the same with their middles. The last ones can't come so far up:
    /// at the end of the page it is the one that was asked for, or else the last.
    /// </summary>
    private ShopSection GetActiveSection()
    {
        if (IsAtEnd)
            return _asked is { IsShown: true } ? _asked : Present.LastOrDefault();

        var line = LineOf(_scrollRect.Rect);
        return Present.MinBy(section => MathF.Abs(LineOf((UiRect)section.Object.Transform) - line));

        float LineOf(UiRect rect) => _activeRule == SectionActiveRule.NearestToTop ? rect.WorldBox.Top : rect.WorldBox.Centre.Y;
    }
}
