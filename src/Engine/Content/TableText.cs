namespace Sproutmere.Engine;

/// <summary>A designers' table as text, for tools that change some of its cells. The others stay as they were written.</summary>
public sealed class TableText
{
    private readonly List<List<string>> _rows; // the first one names the columns

    public TableText(string text) => _rows = Table.Split(text, new RecordReader(""));

    /// <summary>Without the names of the columns.</summary>
    public int RowCount => _rows.Count - 1;

    /// <summary>A cell. Setting one adds its column if the table has none.</summary>
    /// <param name="row">From 0.</param>
    public string this[int row, string column]
    {
        get => _rows[0].IndexOf(column) is >= 0 and var index ? _rows[row + 1][index] : "";
        set
        {
            if (this[row, column] == value)
                return;

            if (!_rows[0].Contains(column))
            {
                _rows.ForEach(cells => cells.Add(""));
                _rows[0][^1] = column;
            }

            _rows[row + 1][_rows[0].IndexOf(column)] = value;
        }
    }

    /// <summary>Adds an empty row before this one.</summary>
    public void Insert(int row) => _rows.Insert(row + 1, [.. _rows[0].Select(_ => "")]);

    public void Remove(int row) => _rows.RemoveAt(row + 1);

    public override string ToString() => string.Concat(_rows.Select(row => string.Join(',', row.Select(Quote)) + '\n'));

    private static string Quote(string cell) => cell.AsSpan().IndexOfAny(",\"\n") < 0 ? cell : $"\"{cell.Replace("\"", "\"\"")}\"";
}
