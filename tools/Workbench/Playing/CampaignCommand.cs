using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Lets players go through the campaign and try each level once, with the cards that they have by then. A line a battle, or a table of
/// how many first tries are won, which says with several styles what each decision is worth.
/// </summary>
internal static class CampaignCommand
{
    private const int LastLevel = 90;
    private const int LevelsPerRow = 10;

    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "Only these player levels.", DefaultValueFactory = _ => [.. Enumerable.Range(1, LastLevel)], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<int> Runs = new("--runs") { Description = "How many players.", DefaultValueFactory = _ => 40 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first player.", DefaultValueFactory = _ => 1 };
    private static readonly Option<PlayStyle[]> Styles = new("--style")
    {
        Description = "How they play, or several ways.", DefaultValueFactory = _ => [PlayStyle.Sensible], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<bool> Table = new("--table") { Description = "Compare ten levels together with their targets." };
    private static readonly Option<bool> Here = new("--here") { Description = "One after the other in this process.", Hidden = true };

    public static Command Create()
    {
        Styles.AcceptOnlyFromAmong(StringComparer.OrdinalIgnoreCase, Enum.GetNames<PlayStyle>());
        var command = new Command("campaign", "Let players try each level of the campaign once.") { Levels, Runs, Seed, Styles, Table, Here };
        command.SetAction(result =>
        {
            var (levels, runs, seed, styles) = (result.GetValue(Levels), result.GetValue(Runs), result.GetValue(Seed), result.GetValue(Styles));
            if (result.GetValue(Here))
                return RunHere(levels, runs, seed, styles[0]);
            if (!result.GetValue(Table))
                return Run(levels, runs, seed, styles, Console.WriteLine) ? 0 : 1;

            var battles = new ConcurrentBag<PlayReport>();
            var areOver = Run(levels, runs, seed, styles, line => battles.Add(Json.Read<PlayReport>(line)));
            Console.WriteLine(string.Join(Environment.NewLine, Describe([.. battles], styles)));
            return areOver ? 0 : 1;
        });
        return command;
    }

    /// <summary>On all cores.</summary>
    /// <param name="take">Called with each report as a line, by several threads.</param>
    /// <returns>Whether all battles came to an end.</returns>
    public static bool Run(int[] levels, int runs, int seed, PlayStyle[] styles, Action<string> take) => Spread.Run(
        [.. styles.Select(style => ((string[])["campaign", Here.Name, Styles.Name, $"{style}", Levels.Name, .. levels.Select(level => $"{level}")], runs))], seed, take);

    private static int RunHere(int[] levels, int runs, int seed, PlayStyle style)
    {
        var hasFailed = false;
        for (var player = seed; player < seed + runs; player++)
        {
            using var life = new SilentGame(seed: player);
            foreach (var level in levels.Order())
            {
                life.Reach(level);
                life.RunFrames(1); // what was won is given
                life.Storage.SaveNow();
                try
                {
                    using var game = new SilentGame(savedGame: life.SavedGame, seed: player * 1000 + level);
                    Console.WriteLine(Json.Write(new ScriptedPlayer(game, style) { SkipsLoading = true }.Play()));
                }
                catch (Exception fault)
                {
                    Log.Error($"Player {player} did not come to an end in level {level}.", fault);
                    hasFailed = true;
                }
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static IEnumerable<string> Describe(PlayReport[] battles, PlayStyle[] styles)
    {
        var targets = new CampaignTables();
        yield return $"{"levels",8}{"target %",10}{string.Concat(styles.Select(style => $"{style,14}"))}   battles each";
        foreach (var ten in battles.GroupBy(battle => (battle.level - 1) / LevelsPerRow).OrderBy(ten => ten.Key))
        {
            var levels = ten.Select(battle => battle.level).Distinct().Order().ToArray();
            yield return $"{$"{levels[0]}-{levels[^1]}",8}{100 * levels.Average(targets.TargetOf),10:0}"
                + string.Concat(styles.Select(style => $"{GetShare(ten, style),14:0}")) + $"   {ten.Count() / styles.Length}";
        }

        yield return $"{"all",8}{"",10}" + string.Concat(styles.Select(style => $"{GetShare(battles, style),14:0}")) + $"   {battles.Length / styles.Length}";
        foreach (var level in battles.GroupBy(battle => battle.level).OrderBy(level => level.Key))
            yield return $"{level.Key,8}{100 * targets.TargetOf(level.Key),10:0}" + string.Concat(styles.Select(style => $"{GetShare(level, style),14:0}"));
    }

    private static float GetShare(IEnumerable<PlayReport> battles, PlayStyle style) =>
        battles.Where(battle => battle.style == style).Select(battle => battle.won ? 100f : 0).DefaultIfEmpty().Average();
}
