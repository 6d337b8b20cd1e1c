namespace Sproutmere;

/// <summary>Tabs and their bars.</summary>
partial class Ui
{
    private static readonly Color PaleText = Color.Parse("#EAE2E6");

    /// <summary>The wooden bar at the foot of a screen.</summary>
    /// <param name="defaultTab">Chosen at first.</param>
    public static TabsUI TabBar(int defaultTab, params TabButtonContentPair[] tabs) => LongTabBar(Screen.Width, defaultTab, tabs);

    /// <summary>The same for more tabs than the screen has room for.</summary>
    public static TabsUI LongTabBar(float width, int defaultTab, params TabButtonContentPair[] tabs)
    {
        var wood = Row(0, Align.Stretch).Fill();
        var buttons = Row(0, Align.Stretch).Fill();
        foreach (var tab in tabs)
        {
            wood.With(Image("ui/tab").Grow());
            buttons.With(tab.button.Grow());
        }

        var plate = Image("ui/tab-active").Size(width / tabs.Length + 44, 260).At(left: 0, top: -38);
        return Area(wood, plate, buttons).Size(width, 190).At(bottom: 0)
            .Add(new TabsUI(tabs) { DefaultTab = defaultTab, Plate = plate });
    }

    /// <summary>A tab of the wooden bar at the foot of a screen.</summary>
    public static TabButtonUI MenuTab(string icon, LocalizationKey word) => MenuTab(icon, Label(word, 40), Label(word, 30));

    /// <summary>The same with a word for the chosen tab and one for the others.</summary>
    public static TabButtonUI MenuTab(string icon, Label chosen, Label other) => View<TabButtonUI>(tab => Area(
        tab.SelectedFace = Area(
            (tab.SelectedIcon = Image(icon)).Size(150).At(top: -24),
            chosen.At(left: 14, right: 14, bottom: 8)),
        tab.OtherFace = Group(
            (tab.Icon = Image(icon)).Size(112).At(top: 28),
            other.At(left: 10, right: 10, bottom: 8)),
        tab.LockSign = LockSign().At(top: 12, right: 18)));

    /// <summary>A tab on the upper edge of a sheet, 330 wide with a word. The chosen one grows out of the sheet.</summary>
    public static TabButtonUI SheetTab(string icon, LocalizationKey? word = null) => View<TabButtonUI>(tab => Area(
        tab.SelectedFace = Area(
            Area(Image("ui/panel").At(0, 0, 0, -60)).At(0, 0, 0, -10).Also(new Clip()),
            Row(8, tab.SelectedIcon = Image(icon).Size(word == null ? 78 : 64),
                word is { } chosen ? Label(chosen, Brown(40, TextAlign.Centre) with { Wrap = false }) : null).Fill(20)),
        tab.OtherFace = Group(
            Area(Image("ui/pill").At(0, 0, 0, -60)).At(0, 12, 0, -2).Also(new Clip()),
            Row(8, tab.Icon = Image(icon).Size(64),
                word is { } other ? Label(other, new TextStyle { Size = 40, Fill = PaleText }) : null).At(20, 22, 20, 0)),
        tab.LockSign = LockSign().At(top: -12, right: -6)));

    /// <summary>A tab on the inset of a popup. The chosen one grows out of the inset.</summary>
    public static TabButtonUI InsetTab(string icon, LocalizationKey? word = null) => View<TabButtonUI>(tab => Area(
        tab.SelectedFace = Area(
            Area(Image("ui/panel-inset").At(0, 0, 0, -60)).At(0, 0, 0, -28).Also(new Clip()),
            Row(8, tab.SelectedIcon = Image(icon).Size(64), word is { } chosen ? Sentence(chosen, 38) : null).At(20, 4, 20, 0)),
        tab.OtherFace = Group(
            Image("ui/pill").At(0, 0, 0, 10),
            Row(8, tab.Icon = Image(icon).Size(56), word is { } other ? Label(other, 34) : null).At(20, 0, 20, 10)),
        tab.LockSign = LockSign().At(top: -12, right: -6)));

    /// <summary>Stands on the corner of what is still locked.</summary>
    public static SceneObject LockSign() => Image("icons/lock").Size(60).Hidden();
}
