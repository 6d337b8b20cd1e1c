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
    private const float Steepness = 7; // how much health and attack count, in logits of the chance to win for each e-fold
    private const float Near = 0.2f; // battles against waves that differ more say little
    private const float LargestStep = 0.25f;
    private const float Sure = 0.955f; // levels that nearly everyone should win are left to their designers
    private const int LevelsPerGroup = 10;
    private const int Trust = 12; // in the group, as if it were so many battles of the level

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
            .Select(level => new Level(level, tables.TargetOf(level))).ToArray();
        if (levels.Length == 0)
            throw new WrongInput("There is no such level, or nearly everyone should win it: those are left to their designers.");

        var isComplete = true;
        for (var round = 0; round < rounds; round++)
        {
            var battles = new ConcurrentBag<PlayReport>();
            isComplete &= CampaignCommand.Run(
                [.. levels.Select(level => level.Number)], runs, seed + round * runs, [PlayStyle.Sensible], line => battles.Add(Json.Read<PlayReport>(line)));
            foreach (var level in levels)
            {
                var played = battles.Where(battle => battle.level == level.Number).ToArray();
                level.Results.Add(new(level.Strength, played.Count(battle => battle.won), played.Length));
            }

            Console.WriteLine("level  target %  won %  stronger by %");
            foreach (var group in levels.GroupBy(level => (level.Number - 1) / LevelsPerGroup).ToArray())
            {
                // Few battles say little about a level, but much about it and its neighbours together.
                var surplus = Solve(surplus => group.Sum(level => level.GetExcess(level.Goal + surplus)));
                foreach (var level in group)
                {
                    var height = Solve(height => level.GetExcess(height) + Trust * (Chance(height) - Chance(level.Goal + surplus)));
                    var step = Math.Clamp((height - level.Goal) / Steepness, -LargestStep, LargestStep);
                    var (_, won, count) = level.Results[^1];
                    Console.WriteLine($"{level.Number,5}{100 * Chance(level.Goal),10:0}{100f * won / count,7:0}{100 * (MathF.Exp(step) - 1),15:0.0}");
                    tables.Strengthen(level.Number, MathF.Exp(step));
                    level.Strength += step;
                }
            }

            tables.Save();
        }

        return isComplete ? 0 : 1;
    }

    /// <summary>Where a rising function is 0.</summary>
    private static float Solve(Func<float, float> function)
    {
        var (least, most) = (-20f, 20f);
        while (most - least > 0.001f)
        {
            var middle = (least + most) / 2;
            (least, most) = function(middle) > 0 ? (least, middle) : (middle, most);
        }

        return least;
    }

    private static float Chance(float logit) => 1 / (1 + MathF.Exp(-logit));

    private sealed class Level(int number, float target)
    {
        public int Number => number;

        /// <summary>The chance that it should have, as a logit.</summary>
        public float Goal { get; } = MathF.Log(target / (1 - target));

        /// <summary>Against that of the beginning, as a logarithm.</summary>
        public float Strength { get; set; }

        public List<Result> Results { get; } = [];

        /// <summary>How many more battles would have been won if the present chance, as a logit, were so high.</summary>
        public float GetExcess(float height) => Results.Where(result => Math.Abs(result.Strength - Strength) <= Near)
            .Sum(result => result.Runs * Chance(height - Steepness * (result.Strength - Strength)) - result.Won);
    }

    private readonly record struct Result(float Strength, int Won, int Runs);
}
