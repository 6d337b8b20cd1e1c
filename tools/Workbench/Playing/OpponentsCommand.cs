using System.Collections.Concurrent;
using System.CommandLine;
using System.Globalization;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Makes the heroes of each opponent of the league so strong that a sensible player wins as often as "data/league-moves.csv" wants.
/// Each is played against several times over; each time the table gets better factors.
/// </summary>
internal static class OpponentsCommand
{
    private const float Steepness = 10;
    private const string FactorColumn = nameof(PvPOpponentMoveSet.OpponentStatAddFactor);

    private static readonly Option<string[]> Names = new("--name")
    {
        Description = "Only these, or those whose names begin so: Silver, BronzeHard.", DefaultValueFactory = _ => [""], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<int> Rounds = new("--rounds") { Description = "How often to play against all of them.", DefaultValueFactory = _ => 4 };
    private static readonly Option<int> Runs = new("--runs") { Description = "Matches an opponent and round.", DefaultValueFactory = _ => 40 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first player.", DefaultValueFactory = _ => 1 };
    private static readonly Option<bool> Here = new("--here") { Description = "One after the other in this process.", Hidden = true };

    public static Command Create()
    {
        var command = new Command("opponents", "Fit the opponents of the league to their targets.") { Names, Rounds, Runs, Seed, Here };
        command.SetAction(result =>
        {
            var (names, runs, seed) = (result.GetValue(Names), result.GetValue(Runs), result.GetValue(Seed));
            return result.GetValue(Here) ? RunHere(names, runs, seed) : Run(names, result.GetValue(Rounds), runs, seed);
        });
        return command;
    }

    private static int RunHere(string[] names, int runs, int seed)
    {
        var hasFailed = false;
        foreach (var name in names)
        {
            for (var run = seed; run < seed + runs; run++)
            {
                try
                {
                    Console.WriteLine(Json.Write(MatchPlayer.Play(name, run)));
                }
                catch (Exception fault)
                {
                    Log.Error($"The match against {name} with seed {run} did not end.", fault);
                    hasFailed = true;
                }
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static int Run(string[] names, int rounds, int runs, int seed)
    {
        var path = Path.Combine(AppFolders.Content, "data", "league-moves.csv");
        var table = new TableText(File.ReadAllText(path));
        var opponents =
            (from row in Enumerable.Range(0, table.RowCount)
             let name = table[row, "Name"]
             where names.Any(name.StartsWith)
             select (Row: row, Name: name, Search: new StrengthSearch(ToNumber(table[row, "#TargetWinPercent"]) / 100, Steepness))).ToArray();
        if (opponents.Length == 0)
            throw new WrongInput($"Nobody in {path} has such a name.");
        if (opponents.Any(opponent => opponent.Search.Target == 0))
            throw new WrongInput($"Everybody in {path} needs a #TargetWinPercent.");

        var areOver = true;
        for (var round = 0; round < rounds; round++)
        {
            var matches = new ConcurrentBag<MatchReport>();
            areOver &= Spread.Run(
                [(["opponents", Here.Name, Names.Name, .. opponents.Select(opponent => opponent.Name)], runs)],
                seed + round * runs, line => matches.Add(Json.Read<MatchReport>(line)));
            foreach (var (_, name, search) in opponents)
            {
                var played = matches.Where(match => match.moves == name).ToArray();
                if (played.Length == 0)
                    throw new WrongInput($"No match against {name} came to an end. \"workbench content\" says what is wrong with his moves.");

                search.Add(played.Count(match => match.won), played.Length);
            }

            Console.WriteLine("target %  won %  factor");
            foreach (var group in opponents.GroupBy(opponent => (table[opponent.Row, "League"], table[opponent.Row, "Difficulty"])))
            {
                var surplus = StrengthSearch.GetSurplus([.. group.Select(opponent => opponent.Search)]);
                foreach (var (row, name, search) in group)
                {
                    var factor = (1 + ToNumber(table[row, FactorColumn])) * search.Strengthen(surplus) - 1;
                    table[row, FactorColumn] = factor.ToString("0.###", CultureInfo.InvariantCulture);
                    Console.WriteLine($"{100 * search.Target,8:0}{search.WonPercent,7:0}{factor,8:0.00}  {name}");
                }
            }

            File.WriteAllText(path, $"{table}");
        }

        return areOver ? 0 : 1;
    }

    private static float ToNumber(string cell) => cell == "" ? 0 : float.Parse(cell, CultureInfo.InvariantCulture);
}
