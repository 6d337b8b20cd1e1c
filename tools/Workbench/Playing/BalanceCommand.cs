using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Makes the waves of each level so strong that a sensible player wins as often as "data/levels.csv" wants. All levels are played
/// several times over; each time the tables get better factors for waves and bosses. Enemy levels are left to their designers.
/// </summary>
internal static class BalanceCommand
{
    private const float Steepness = 7;
    private const float Sure = 0.955f; // levels that nearly everyone should win are left to their designers
    private const int LevelsPerGroup = 10;

    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "Only these player levels.", DefaultValueFactory = _ => [], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<int> Rounds = new("--rounds") { Description = "How often to play all levels.", DefaultValueFactory = _ => 4 };
    private static readonly Option<int> Runs = new("--runs") { Description = "Battles a level and round.", DefaultValueFactory = _ => 24 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first player.", DefaultValueFactory = _ => 1 };

    public static Command Create()
    {
        var command = new Command("balance", "Fit the waves of the campaign to its targets.") { Levels, Rounds, Runs, Seed };
        command.SetAction(result => Run(result.GetValue(Levels), result.GetValue(Rounds), result.GetValue(Runs), result.GetValue(Seed)));
        return command;
    }

    private static int Run(int[] only, int rounds, int runs, int seed)
    {
        var tables = new CampaignTables();
        var levels = Enumerable.Range(1, tables.LevelCount).Where(level => tables.TargetOf(level) < Sure && (only.Length == 0 || only.Contains(level)))
            .ToDictionary(level => level, level => new StrengthSearch(tables.TargetOf(level), Steepness));
        if (levels.Count == 0)
            throw new WrongInput("There is no such level, or nearly everyone should win it: those are left to their designers.");

        var isComplete = true;
        for (var round = 0; round < rounds; round++)
        {
            var battles = new ConcurrentBag<PlayReport>();
            isComplete &= CampaignCommand.Run(
                [.. levels.Keys], runs, seed + round * runs, [PlayStyle.Sensible], line => battles.Add(Json.Read<PlayReport>(line)));
            foreach (var (level, search) in levels)
            {
                var played = battles.Where(battle => battle.level == level).ToArray();
                search.Add(played.Count(battle => battle.won), played.Length);
            }

            Console.WriteLine("level  target %  won %  stronger by %");
            foreach (var group in levels.GroupBy(level => (level.Key - 1) / LevelsPerGroup))
            {
                var surplus = StrengthSearch.GetSurplus([.. group.Select(level => level.Value)]);
                foreach (var (level, search) in group)
                {
                    var factor = search.Strengthen(surplus);
                    Console.WriteLine($"{level,5}{100 * search.Target,10:0}{search.WonPercent,7:0}{100 * (factor - 1),15:0.0}");
                    tables.Strengthen(level, factor);
                }
            }

            tables.Save();
        }

        return isComplete ? 0 : 1;
    }
}
