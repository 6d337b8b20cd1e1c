namespace Sproutmere.Workbench;

/// <summary>What many battles say about a level, in a row of a table.</summary>
internal static class LevelSummary
{
    public const string Head = "level  runs  won %  minutes  perks  heroes  lost in wave";

    public static string Describe(IReadOnlyCollection<PlayReport> battles)
    {
        var lost = battles.Where(battle => !battle.won).ToArray();
        var minutes = battles.Except(lost).Select(battle => battle.gameSeconds / 60).DefaultIfEmpty().Average(); // of a win
        var heroes = battles.Average(battle => battle.fights.Max(fight => fight.mostHeroes));
        var waves = lost.CountBy(battle => battle.wavesCleared + 1).OrderBy(wave => wave.Key).Select(wave => $"{wave.Key}: {wave.Value}");
        return $"{battles.First().level,5}{battles.Count,6}{100f * (battles.Count - lost.Length) / battles.Count,7:0}{minutes,9:0.0}"
            + $"{battles.Average(battle => battle.perks),7:0.0}{heroes,8:0}  {string.Join(", ", waves)}";
    }
}
