using System.Globalization;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>How often each level should be won. Changes the factors of waves and bosses, and leaves all else as it was written.</summary>
internal sealed class CampaignTables
{
    private const float TargetBeyond = 0.72f; // of levels that nobody has written
    private const string LevelFile = "levels.csv";
    private const string WaveFile = "waves.csv";

    private readonly TableText _levels = Open(LevelFile);
    private readonly TableText _waves = Open(WaveFile);

    public int LevelCount => _levels.RowCount;

    public float TargetOf(int level) => level > LevelCount ? TargetBeyond : ToNumber(_levels[level - 1, "#TargetWinPercent"]) / 100;

    /// <param name="factor">For health and attack together. More of the first makes fights longer, so that grows less and shrinks more.</param>
    public void Strengthen(int level, float factor)
    {
        var (less, more) = (MathF.Pow(factor, 0.5f), MathF.Pow(factor, 1.5f));
        var (health, attack) = factor > 1 ? (less, more) : (more, less);
        _levels[level - 1, "BossFactors"] = string.Join(';', _levels[level - 1, "BossFactors"].Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(boss => boss.Split(':')).Select(boss => $"{Grow(boss[0], health)}:{Grow(boss[1], attack)}"));
        for (var row = 0; row < _waves.RowCount; row++)
        {
            if (_waves[row, "Level"] != $"{level}")
                continue;

            _waves[row, "HealthFactor"] = Grow(_waves[row, "HealthFactor"], health);
            _waves[row, "AttackFactor"] = Grow(_waves[row, "AttackFactor"], attack);
        }

        static string Grow(string cell, float factor) =>
            ((1 + (cell == "" ? 0 : ToNumber(cell))) * factor - 1).ToString("0.###", CultureInfo.InvariantCulture);
    }

    public void Save()
    {
        File.WriteAllText(PathTo(LevelFile), $"{_levels}");
        File.WriteAllText(PathTo(WaveFile), $"{_waves}");
    }

    private static float ToNumber(string cell) => float.Parse(cell, CultureInfo.InvariantCulture);

    private static TableText Open(string file) => new(File.ReadAllText(PathTo(file)));

    private static string PathTo(string file) => Path.Combine(AppFolders.Content, "data", file);
}
