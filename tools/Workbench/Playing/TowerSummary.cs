using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What became of a battle. The names are those of the printed line.</summary>
public sealed class TowerReport
{
    [JsonConverter(typeof(StringEnumConverter))] public GameMode mode = GameMode.LuckyDefense;
    public int level;
    public int seed;
    public bool won;

    /// <summary>In which it ended.</summary>
    public int wave;
    public int summons;
    public float gameSeconds;

    /// <summary>The longest time in which he could buy and merge nothing.</summary>
    public float longestWait;

    /// <summary>In which that was.</summary>
    public int waitWave;

    /// <summary>From the fall of the last small enemy to the end.</summary>
    public float bossSeconds;
}

/// <summary>What many battles say about a level, in a row of a table.</summary>
internal static class TowerSummary
{
    public const string Head = "level  runs  won %  minutes  summons  wait s  mostly in wave  boss s  lost in wave";

    public static string Describe(IReadOnlyCollection<TowerReport> battles)
    {
        var lost = battles.Where(battle => !battle.won).ToArray();
        var waves = lost.CountBy(battle => battle.wave).OrderBy(wave => wave.Key).Select(wave => $"{wave.Key}: {wave.Value}");
        return $"{battles.First().level,5}{battles.Count,6}{100f * (battles.Count - lost.Length) / battles.Count,7:0}"
            + $"{battles.Average(battle => battle.gameSeconds) / 60,9:0.0}{battles.Average(battle => battle.summons),9:0}"
            + $"{battles.Average(battle => battle.longestWait),8:0.0}{battles.CountBy(battle => battle.waitWave).MaxBy(wave => wave.Value).Key,16}"
            + $"{battles.Max(battle => battle.bossSeconds),8:0}  {string.Join(", ", waves)}";
    }
}
