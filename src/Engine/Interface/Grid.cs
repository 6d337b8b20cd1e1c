using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Children in equal cells, row by row from the upper left.</summary>
public sealed class Grid : Layout
{
    /// <summary>Cells in a row. With 0, as many as <see cref="Rows"/> asks for or as the width holds.</summary>
    public int Columns { get; set => Set(ref field, value); }

    public int Rows { get; set => Set(ref field, value); }

    /// <summary>Without it, a cell is as large as the largest child.</summary>
    public Vector2? CellSize { get; set => Set(ref field, value); }

    public Vector2 Spacing { get; set => Set(ref field, value); }

    private int _columns;
    private Vector2 _cell;

    protected override Vector2 Plan(Vector2 room)
    {
        _cell = CellSize ?? Vector2.Zero;
        if (CellSize == null)
        {
            foreach (ref var item in Items)
            {
                item.Measure(float.PositiveInfinity);
                _cell = Vector2.Max(_cell, item.Size);
            }
        }

        _columns = Columns > 0 ? Columns
            : Rows > 0 ? (Items.Length + Rows - 1) / Rows
            : (int)Math.Clamp((room.X + Spacing.X) / (_cell.X + Spacing.X), 1, Math.Max(1, Items.Length));
        if (Stretches && float.IsFinite(room.X))
            _cell.X = (room.X + Spacing.X) / _columns - Spacing.X;

        foreach (ref var item in Items)
            item.Size = _cell;

        var rows = (Items.Length + _columns - 1) / Math.Max(1, _columns);
        return Vector2.Max(Vector2.Zero, new Vector2(Math.Min(_columns, Items.Length), rows) * (_cell + Spacing) - Spacing);
    }

    protected override void Place(Vector2 room, Vector2 needed)
    {
        var step = _cell + Spacing;
        var top = Shares.Y * (room.Y - needed.Y) + needed.Y;
        for (var i = 0; i < Items.Length; i++)
        {
            var (row, column) = (i / _columns, i % _columns);
            var cellsInRow = Math.Min(_columns, Items.Length - row * _columns);
            var left = Shares.X * (room.X - cellsInRow * step.X + Spacing.X);
            Put(Items[i], new(left + column * step.X, top - row * step.Y - _cell.Y));
        }
    }
}
