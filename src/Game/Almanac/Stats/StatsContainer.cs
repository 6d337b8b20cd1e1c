namespace Sproutmere;

/// <summary>The stats of one kind of fighter or sprinkler at each level, as designers set them.</summary>
public sealed class StatsContainer(Func<StatsContainer, IEnumerable<StatLevelInfo>> writeLevels = null)
{
    private List<StatLevelInfo> _levels;

    /// <summary>Whether stats are calculated from the bases and factors instead of read from <see cref="Levels"/>.</summary>
    public bool UseFormula { get; set; }

    public int MaxLevel { get; set; }

    /// <summary>The values at level 1.</summary>
    public List<StatValuePair> StatBases { get; private set; } = [];

    /// <summary>The factor of each stat for each further level.</summary>
    public List<StatValuePair> StatFactors { get; private set; } = [];

    /// <summary>One row per level, from level 1. Calculated rows are created on first use.</summary>
    public List<StatLevelInfo> Levels => _levels ??= [.. writeLevels?.Invoke(this) ?? []];

    /// <summary>The stats of a level. Levels outside the table use its nearest row.</summary>
    public IReadOnlyList<StatValuePair> Get(int level) =>
        UseFormula || Levels.Count == 0 ? Compute(level) : Levels.GetClamped(level - 1).stats;

    /// <summary>The stat of a type, or an empty one.</summary>
    public StatValuePair GetStat(int level, StatType type) => Find(Get(level), type);

    public float GetStatValue(int level, StatType type) => GetStat(level, type).value;

    /// <summary>Copies everything to another container.</summary>
    public void CopyDataTo(StatsContainer other)
    {
        other.UseFormula = UseFormula;
        other.MaxLevel = MaxLevel;
        other.StatBases = [.. StatBases];
        other.StatFactors = [.. StatFactors];
        other._levels = [.. Levels.Select(level => new StatLevelInfo([.. level.stats]))];
    }

    private List<StatValuePair> Compute(int level)
    {
        var stats = new List<StatValuePair>(StatBases.Count);
        foreach (var (type, _, value) in StatBases)
        {
            var growth = MathF.Pow(Find(StatFactors, type).value, level - 1);
            stats.Add(new(type, MathOperation.Addition, MathF.Ceiling(value * growth)));
        }

        return stats;
    }

    private static StatValuePair Find(IReadOnlyList<StatValuePair> stats, StatType type)
    {
        for (var i = 0; i < stats.Count; i++)
        {
            if (stats[i].type == type)
                return stats[i];
        }

        return default;
    }
}

public readonly record struct StatValuePair(StatType type, MathOperation operation, float value)
{
    public StatValuePair(StatType type, float value) : this(type, MathOperation.Addition, value) { }

    /// <summary>A bonus as designers write it: "Attack=2". It adds to a stat that is a percentage, and multiplies any other.</summary>
    public static StatValuePair Parse(string text)
    {
        var (name, value) = text.SplitIn('=');
        var stat = Written.Kind<StatType>(name);
        return new(stat, stat.IsPercentage() ? MathOperation.Addition : MathOperation.Percentage, ShortForm.Amount(value));
    }
}

/// <summary>The stats of one level.</summary>
public readonly record struct StatLevelInfo(List<StatValuePair> stats);

/// <summary>How a rune changes a stat. Stats of fighters ignore it.</summary>
public enum MathOperation
{
    Addition = 0,
    Subtraction = 1,
    Multiplication = 2,
    Division = 3,
    Percentage = 4,
}
