using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>How often each level should be won. Changes the factors of waves and bosses, and leaves all else as it was written.</summary>
internal sealed class CampaignTables
{
    private const float TargetBeyond = 0.72f; // of levels that nobody has written

    private readonly CsvFile _levels = new(Path.Combine(AppFolders.Content, "data", "levels.csv"));
    private readonly CsvFile _waves = new(Path.Combine(AppFolders.Content, "data", "waves.csv"));

    public int LevelCount => _levels.RowCount;

    public float TargetOf(int level) => level > LevelCount ? TargetBeyond : float.Parse(_levels[level, "#TargetWinPercent"]) / 100;

    /// <param name="factor">For health and attack together. More of the first makes fights longer, so that grows less and shrinks more.</param>
    public void Strengthen(int level, float factor)
    {
        var (less, more) = (MathF.Pow(factor, 0.5f), MathF.Pow(factor, 1.5f));
        var (health, attack) = factor > 1 ? (less, more) : (more, less);
        _levels[level, "BossFactors"] = string.Join(';', _levels[level, "BossFactors"].Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(boss => boss.Split(':')).Select(boss => $"{Grow(boss[0], health)}:{Grow(boss[1], attack)}"));
        for (var row = 1; row <= _waves.RowCount; row++)
        {
            if (_waves[row, "Level"] != $"{level}")
                continue;

            _waves[row, "HealthFactor"] = Grow(_waves[row, "HealthFactor"], health);
            _waves[row, "AttackFactor"] = Grow(_waves[row, "AttackFactor"], attack);
        }

        static string Grow(string cell, float factor) => $"{(1 + (cell == "" ? 0 : float.Parse(cell))) * factor - 1:0.###}";
    }

    public void Save()
    {
        _levels.Save();
        _waves.Save();
    }

    /// <summary>Rows count from 1, as the line of names is the first.</summary>
    private sealed class CsvFile(string path)
    {
        private readonly string[] _lines = File.ReadAllLines(path);

        public int RowCount => _lines.Length - 1;

        public string this[int row, string column]
        {
            get => _lines[row].Split(',')[ColumnOf(column)];
            set
            {
                var cells = _lines[row].Split(','); // texts with commas stand behind
                cells[ColumnOf(column)] = value;
                _lines[row] = string.Join(',', cells);
            }
        }

        public void Save() => File.WriteAllText(path, string.Join('\n', _lines) + '\n');

        private int ColumnOf(string name) => Array.IndexOf(_lines[0].Split(','), name);
    }
}
