namespace Sproutmere;

/// <summary>Calculates the stats of all levels from those of the first.</summary>
internal static class StatGrowth
{
    private const int LevelsWithoutEnd = 200; // later ones don't get stronger

    /// <param name="levels">0 if there is no highest one.</param>
    /// <param name="growth">The factor for a stat at a level, counted from 0.</param>
    public static StatsContainer Grow(
        IEnumerable<KeyValuePair<StatType, float>> firstLevel, int levels, Func<StatType, int, float> growth)
    {
        var rows = levels > 0 ? levels : LevelsWithoutEnd;
        var stats = new StatsContainer(WriteLevels) { MaxLevel = levels };
        stats.StatBases.AddRange(firstLevel.Select(stat => new StatValuePair(stat.Key, stat.Value)));
        return stats;

        IEnumerable<StatLevelInfo> WriteLevels(StatsContainer stats) => Enumerable.Range(0, rows).Select(level =>
            new StatLevelInfo([.. stats.StatBases.Select(stat => stat with { value = stat.value * growth(stat.type, level) })]));
    }
}
