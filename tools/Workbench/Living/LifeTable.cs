using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// What the days of many players should look like and what they look like. The targets hold for 30 minutes a day; where it isn't said
/// otherwise, for players who use everything free and buy nothing.
/// </summary>
internal static class LifeTable
{
    private const int FirstHardLevel = 9; // those before are lessons
    private const int LastLevel = 40; // those after it repeat others
    private const int LevelsAround = 7;

    /// <summary>At which an evening in any mode should pay for something.</summary>
    private static readonly int[] PayLevels = [15, 30, 50, 70];

    private static readonly Evening[] Evenings =
    [
        new(1, 7),
        new(3, 15),
        new(7, 25, "Uncommon", "12", "+2, +3 %"),
        new(14, 42, "Rare", "20", "+3, +4 %"),
        new(30, 84, "Epic", "25", "+5, +6 %"),
    ];

    public static IEnumerable<string> Describe(IEnumerable<DayReport> reports, Lifestyle lifestyle)
    {
        var lives = reports.GroupBy(report => report.seed).Select(life => life.OrderBy(report => report.day).ToArray()).ToArray();
        var days = lives.SelectMany(life => life).ToArray();
        yield return $"{"",-38}{"target",16}{"result",16}   of {lives.Length} players";
        yield return Row("levels 9 to 40 won at first try", $"{GetWinTarget(lifestyle)} %", Share(FirstTries(lives, FirstHardLevel, LastLevel)));
        yield return Row("farther levels won at first try", "72 %", Share(FirstTries(lives, LastLevel + 1, int.MaxValue)));
        yield return Row("battle pass full on day", "24", Mean(lives.Select(life => DayWhen(life, today => today.passes.GetValueOrDefault("battle") >= 1))));
        yield return Row("days with all daily missions", "94 %", Share(lives.SelectMany(life => life).Select(today => today.hasDoneMissions)));
        foreach (var (league, day) in new[] { (PvPLeagueType.Silver, 3), (PvPLeagueType.Gold, 11), (PvPLeagueType.Diamond, 26) })
        {
            yield return Row($"{league} league after days in it", $"{day}", Mean(lives.Select(life =>
                DayWhen(life, today => today.league >= league) - DayWhen(life, today => today.sideBattles.ContainsKey($"{GameMode.PvP}")) + 1)));
        }

        foreach (var (wins, place) in new[] { (3, 29), (8, 9), (15, 1) })
        {
            var seasons = days.Where(today => today.seasonWins == wins);
            yield return Row($"place in a season with {wins} wins", $"{place}", Mean(seasons.Select(today => (float?)today.seasonPlace)));
        }

        yield return Row("farm pass in the end", "full", $"{100 * lives.Average(life => life[^1].passes.GetValueOrDefault("farm")):0} %");
        var boardDays = lives.SelectMany(life => life.SkipWhile(today => today.rolls == 0).Skip(1)).ToArray(); // the first dice are a gift
        yield return Row("dice rolled a day", "11", Mean(boardDays.Select(today => (float?)today.rolls)));
        yield return Row("board tokens a day", "45", Mean(boardDays.Select(today => (float?)today.GetEarned(CurrencyType.BoardToken))));
        yield return Row("quests of the dice board a day", "", Mean(boardDays.Select(today => (float?)today.diceQuests)));
        foreach (var (day, level, rune, artifacts, bonus) in Evenings.Where(evening => lives.All(life => life.Length >= evening.Day)))
        {
            var evenings = lives.Select(life => life[day - 1]).ToArray();
            yield return $"day {day}";
            yield return Row("  level", lifestyle.Spending == Spending.All && day == 30 ? "91" : $"{level}", Mean(evenings.Select(today => (float?)today.level)));
            yield return Row("  rune worn", rune, $"{Middle(evenings.Select(today => today.wornRune))}");
            yield return Row("  artifacts", artifacts, Mean(evenings.Select(today => (float?)today.artifacts)));
            yield return Row("  attack, health of artifacts", bonus,
                $"+{evenings.Average(today => today.attack):0.0}, +{evenings.Average(today => today.health):0.0} %");
            yield return Row("  heroes who lack only seed tokens", "", Mean(evenings.Select(today => (float?)today.waitingHeroes)));
            yield return Row("  seed tokens for the next of them", "", Mean(evenings.Where(today => today.waitingHeroes > 0).Select(today => (float?)today.cheapestUpgrade)));
            foreach (var currency in evenings.SelectMany(today => today.owned.Keys).Distinct().Order())
            {
                var left = evenings.Average(today => today.owned.GetValueOrDefault(currency));
                yield return Row($"  {currency} left, in days of income", "", $"{left / DailyIncome(lives, currency, day):0.0}");
            }
        }

        yield return "a day, by source and use";
        foreach (var currency in days.SelectMany(today => today.earned.Keys).Distinct().Order())
        {
            yield return DescribeFlow($"  {currency} earned", [.. days.Select(today => today.earned.GetValueOrDefault(currency))]);
            if (days.Any(today => today.spent.ContainsKey(currency)))
                yield return DescribeFlow($"  {currency} spent", [.. days.Select(today => today.spent.GetValueOrDefault(currency))]);
        }

        // The side modes should add 60 % of what the campaign brings, and 25 % in ten minutes.
        foreach (var currency in new[] { CurrencyType.SeedToken, CurrencyType.Tool })
            yield return Row($"{currency} earned a day", "", $"{lives.Average(life => life.Average(today => today.GetEarned(currency))):0}");
        yield return Row("longest stay at a level, in days", "", Mean(lives.Select(life => (float?)life.CountBy(today => today.level).Max(level => level.Value))));

        yield return $"minutes for a hero's upgrade at level {string.Join(", ", PayLevels)}";
        foreach (var activity in days.SelectMany(today => today.tokens).Where(income => income.Value > 0).Select(income => income.Key).Distinct().Order())
            yield return Row($"  {activity}", "15 or less", string.Join(", ", PayLevels.Select(level => GetMinutesPerUpgrade(days, activity, level))));
    }

    private static string GetMinutesPerUpgrade(DayReport[] days, string activity, int level)
    {
        var near = Array.FindAll(days, today => Math.Abs(today.level - level) <= LevelsAround);
        var price = near.Sum(today => today.GetSpent(CurrencyType.SeedToken)) / near.Sum(today => today.upgrades);
        var minutes = near.Sum(today => today.minutes.GetValueOrDefault(activity)) * price / near.Sum(today => today.tokens.GetValueOrDefault(activity));
        return float.IsFinite(minutes) ? $"{minutes:0}" : "-";
    }

    /// <summary>"Gem earned  12: BattlePass 7, DailyMissions 5".</summary>
    private static string DescribeFlow(string name, SortedDictionary<string, float>[] days)
    {
        var parts = days.OfType<SortedDictionary<string, float>>().SelectMany(day => day).GroupBy(part => part.Key, part => part.Value / days.Length)
            .Select(part => (Name: part.Key, Amount: part.Sum())).OrderByDescending(part => part.Amount).ToArray();
        return $"{name,-38}{parts.Sum(part => part.Amount),16:0.#}   {string.Join(", ", parts.Select(part => $"{part.Name} {part.Amount:0.#}"))}";
    }

    private static int GetWinTarget(Lifestyle lifestyle) => lifestyle switch
    {
        { Spending: Spending.All } => 87,
        { Use: FreeUse.None } => 71,
        { Use: FreeUse.Half } => 76,
        _ => 79,
    };

    private static string Row(string what, string target, string result) => $"{what,-38}{target,16}{result,16}";

    private static IEnumerable<bool> FirstTries(IEnumerable<DayReport[]> lives, int first, int last) =>
        from today in lives.SelectMany(life => life)
        from level in today.firstTries
        where level.Key >= first && level.Key <= last
        select level.Value;

    private static float? DayWhen(DayReport[] life, Func<DayReport, bool> isReached) => Array.Find(life, day => isReached(day))?.day;

    private static float DailyIncome(DayReport[][] lives, string currency, int days) => MathF.Max(1,
        lives.SelectMany(life => life.Take(days)).Sum(today => today.earned.GetValueOrDefault(currency)?.Values.Sum() ?? 0) / lives.Length / days);

    private static string Share(IEnumerable<bool> answers) =>
        answers.ToArray() is { Length: > 0 } known ? $"{100f * known.Count(isYes => isYes) / known.Length:0} %" : "never";

    /// <summary>With the span of the players between the tenth from below and the tenth from above, in percent.</summary>
    private static string Mean(IEnumerable<float?> values)
    {
        var known = values.OfType<float>().Order().ToArray();
        return known.Length == 0 ? "never" : $"{known.Average():0.0} ({known[known.Length / 10]:0}-{known[^(known.Length / 10 + 1)]:0})";
    }

    private static Rarity Middle(IEnumerable<Rarity> rarities) =>
        rarities.OrderBy(RarityPriority.GetPriority).ToArray() is var sorted ? sorted[sorted.Length / 2] : default;

    /// <summary>What players should have by then.</summary>
    private sealed record Evening(int Day, int Level, string Rune = "", string Artifacts = "", string Bonus = "");
}
