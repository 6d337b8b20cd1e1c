namespace Sproutmere;

/// <summary>The developers' panel: all cheats in their groups, and a line to search them.</summary>
public sealed class OptionsPopup : IPopup, IOnDemand
{
    private const int Columns = 3;

    private readonly TextInput _search = new();
    private IReadOnlyList<(ICheats Group, Cheat[] Cheats)> _groups;
    private ScrollView _view;
    private Column _list;
    private ICheats _open;

    protected override Action WayBack => () => (_open != null || _search.Text != "" ? ShowGroups : base.WayBack)();

    public static SceneObject Template() => Ui.Popup<OptionsPopup>(popup =>
    [
        Ui.Title(Ui.Label("Developer", 60), "blue"),
        Ui.Field(popup._search, "Search", "icons/search").Height(88),
        popup._view = Ui.Scroll(popup._list = Ui.Column(14, Align.Stretch)).Height(1240),
    ], width: 1020);

    public void Construct(IEnumerable<ICheats> groups) => _groups = [.. groups.Select(group => (group, Cheat.AllOf(group).ToArray()))];

    protected override void OnInit() => _search.Changed += Search;

    protected override void OnBeforeShow() => Show(_open);

    private void Search()
    {
        _open = null;
        if (_search.Text.Trim() == "")
        {
            ShowGroups();
            return;
        }

        var found = _groups.SelectMany(group => group.Cheats).Where(cheat => cheat.Matches(_search.Text));
        Fill([.. found.Select(CheatRow.Template)], "Nothing is called so.");
    }

    private void Show(ICheats group)
    {
        _open = group;
        if (group == null)
        {
            Search();
            return;
        }

        _search.Text = "";
        var back = Ui.IconButton("icons/back");
        back.Clicked += ShowGroups;
        Fill(
        [
            Ui.Row(20, back, Ui.Image(group.Title.Icon).Size(84), Ui.Words(group.Title.Name, 48).Grow()),
            group.Needs == null ? null : Ui.Sentence(group.Needs, 34),
            .. _groups.First(entry => entry.Group == group).Cheats.Select(CheatRow.Template),
        ]);
    }

    private void ShowGroups()
    {
        (_open, _search.Text) = (null, "");
        Fill([Ui.Grid(Columns, 16, [.. _groups.Select(entry => Tile(entry.Group))])]);
    }

    private SceneObject Tile(ICheats group)
    {
        var tile = Ui.Tile("ui/panel",
            Ui.Image(group.Title.Icon).Size(104).At(top: 18),
            Ui.Sentence(group.Title.Name, 32).At(left: 10, right: 10, bottom: 26)).Size(284, 190);
        tile.Clicked += () => Show(group);
        return tile;
    }

    private void Fill(SceneObject[] content, string ifEmpty = "")
    {
        _list.Object.DestroyChildren();
        _list.With(content.Length == 0 ? [Ui.Sentence(ifEmpty, 34)] : content);
        _view.Object.ArrangeNow();
        _view.NormalizedPosition = Vector2.One;
    }
}
