using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What many matches say about a league, in a row of a table, and below it about each set of moves of its opponents.</summary>
internal static class MatchSummary
{
    public const string Head = "league   runs  won %  easy  medium  hard  seconds  by fire %";

    public static string Describe(IReadOnlyCollection<MatchReport> matches)
    {
        var rounds = matches.SelectMany(match => match.rounds).ToArray();
        return $"{matches.First().league,-7}{matches.Count,6}{Won(matches),7:0}{WonOf(DifficultyType.Easy),6:0}{WonOf(DifficultyType.Medium),8:0}"
            + $"{WonOf(DifficultyType.Hard),6:0}{rounds.Average(round => round.seconds),9:0}{rounds.Average(round => round.byFire ? 100 : 0),11:0}"
            + $"\n  {string.Join("  ", matches.GroupBy(match => match.moves).OrderBy(set => set.Key).Select(set => $"{set.Key} {Won(set):0}"))}";

        double WonOf(DifficultyType difficulty) => Won(matches.Where(match => match.difficulty == difficulty));
    }

    private static double Won(IEnumerable<MatchReport> matches) => matches.Select(match => match.won ? 100 : 0).DefaultIfEmpty().Average();
}
