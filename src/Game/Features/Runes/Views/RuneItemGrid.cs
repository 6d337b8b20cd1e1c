namespace Sproutmere;

/// <summary>
/// A list of runes, four a row. It only has as many cells as are seen at once: those that leave on one side come back on the other,
/// so hundreds of runes cost no more than a few.
/// </summary>
public sealed class RuneItemGrid : Component
{
    private const int Columns = 4;
    private const int MinRows = 4;
    private const int EmptyCellPadding = 2; // there is always room for more

    private static readonly Vector2 Step = new(254, 250);

    private readonly List<RuneItemView> _cells = [];
    private readonly List<int> _shown = []; // the number in the list that each cell shows
    private ScrollView _list;
    private SceneObject _content;
    private IReadOnlyList<RuneItemModel> _runes = [];
    private Action<RuneItemView, RuneItemModel> _bind;

    public event Action<RuneItemView> OnClicked;

    public static RuneItemGrid Template() => Ui.View<RuneItemGrid>(grid =>
        (grid._list = Ui.Scroll(grid._content = Ui.Area().Height(0))).Object);

    /// <param name="bind">Fills a cell.</param>
    public void Refresh(IReadOnlyList<RuneItemModel> runes, Action<RuneItemView, RuneItemModel> bind)
    {
        (_runes, _bind) = (runes, bind);
        _content.Height(GetCellCount(runes.Count) / Columns * Step.Y);
        Rebind();
    }

    /// <summary>Fills all cells anew that are seen.</summary>
    public void Rebind()
    {
        for (var i = 0; i < _shown.Count; i++)
            _shown[i] = -1;
        ShowCells();
    }

    public void ScrollToTop()
    {
        _list.NormalizedPosition = Vector2.One;
        ShowCells();
    }

    /// <summary>The cell of a rune, or null if it is out of sight.</summary>
    public RuneItemView GetView(string saveId) => _cells.Find(cell => cell.Model?.SaveId == saveId);

    /// <summary>The cell of the first rune, or null if there is none.</summary>
    public RuneItemView First => _runes.Count > 0 ? GetView(_runes[0].SaveId) : null;

    internal static int GetCellCount(int runeCount) =>
        Math.Max(MinRows, (runeCount + EmptyCellPadding + Columns - 1) / Columns) * Columns;

    protected override void OnCreated() => _list.Scrolled += ShowCells;

    private void ShowCells()
    {
        _list.ArrangeNow();
        var rowsInSight = (int)MathF.Ceiling(_list.Rect.Height / Step.Y) + 1;
        while (_cells.Count < rowsInSight * Columns)
            AddCell();

        var hidden = (1 - _list.NormalizedPosition.Y) * MathF.Max(0, _list.Content.Height - _list.Rect.Height);
        var first = Math.Max(0, (int)(hidden / Step.Y)) * Columns;
        for (var i = first; i < first + _cells.Count; i++)
            ShowCell(i % _cells.Count, i);
    }

    private void AddCell()
    {
        var cell = Ui.RuneCell();
        _content.With(cell);
        cell.OnClicked += clicked => OnClicked?.Invoke(clicked);
        _cells.Add(cell);
        _shown.Add(-1);
    }

    private void ShowCell(int cell, int number)
    {
        if (_shown[cell] == number)
            return;

        _shown[cell] = number;
        var view = _cells[cell];
        view.Object.Active = number < GetCellCount(_runes.Count);
        view.CentreAt((number % Columns + 0.5f) * Step.X, (number / Columns + 0.5f) * Step.Y);
        if (number < _runes.Count)
            _bind(view, _runes[number]);
        else
            view.Bind(null);
    }
}
