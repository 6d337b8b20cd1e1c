namespace Core;

/// <summary>Lets the cells of a grid share its rectangle: three in a row, or four when there is much to show.</summary>
/// <param name="maxHeight">Of a cell, in units.</param>
public sealed class GridLayoutCellSizeFitter(float maxHeight) : Component
{
    /// <summary>More children than this stand in rows of four.</summary>
    public int CountForFourColumn { get; init; } = 9;

    public void AdjustCellSize()
    {
        var grid = Object.Get<Grid>();
        var count = Object.Children.Count(child => child.Transform is UiRect { IsFree: false });
        grid.Columns = count > CountForFourColumn ? 4 : 3;
        var rows = Math.Max(1, (count + grid.Columns - 1) / grid.Columns);
        var cell = (Rect.Size - grid.Padding.Size + grid.Spacing) / new Vector2(grid.Columns, rows) - grid.Spacing;
        grid.CellSize = cell with { Y = MathF.Min(cell.Y, maxHeight) };
    }

    protected override void OnEnabled() => AdjustCellSize();

    protected override void OnChildrenChanged() => AdjustCellSize();
}
