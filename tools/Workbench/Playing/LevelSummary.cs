namespace Sproutmere.Workbench;

/// <summary>What many battles say about a level, in a row of a table.</summary>
internal static class LevelSummary
{
    private const string LastColumn = "  lost in wave";

    public static string Head(bool hasView) => "level  runs  won %  minutes  watched %  perks  heroes"
        + (hasView ? "  hidden %: fighters (lost)  plants  signs  width %" : "") + LastColumn;

    public static string Describe(IReadOnlyCollection<PlayReport> battles)
    {
        var lost = battles.Where(battle => !battle.won).ToArray();
        var minutes = battles.Except(lost).Select(battle => battle.gameSeconds / 60).DefaultIfEmpty().Average(); // of a win
        var heroes = battles.Average(battle => battle.fights.Max(fight => fight.mostHeroes));
        var waves = lost.CountBy(battle => battle.wavesCleared + 1).OrderBy(wave => wave.Key).Select(wave => $"{wave.Key}: {wave.Value}");
        return $"{battles.First().level,5}{battles.Count,6}"
            + $"{100f * (battles.Count - lost.Length) / battles.Count,7:0}{minutes,9:0.0}{battles.Average(battle => battle.watched),11:0}"
            + $"{battles.Average(battle => battle.perks),7:0.0}{heroes,8:0}{DescribeView([.. battles.Select(battle => battle.view)])}  {string.Join(", ", waves)}";
    }

    private static string DescribeView(ViewReport[] views) => views[0] == null
        ? ""
        : $"{views.Average(view => view.hiddenFighters),20:0.0}{views.Average(view => view.lostFighters),7:0.0}"
            + $"{views.Average(view => view.hiddenPlants),8:0.0}{views.Average(view => view.hiddenSigns),7:0.0}{views.Average(view => view.widthUsed),9:0.0}";
}
