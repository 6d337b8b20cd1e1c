using System.CommandLine;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Sends restless newcomers through all lessons. A calm one goes before them through the whole campaign and looks where there are any,
/// so new lessons need no entry here.
/// </summary>
internal static class NewcomersCommand
{
    private const int WholeLevel = 99; // more waves than any has

    private static readonly Option<int> Runs = new("--runs") { Description = "How many newcomers.", DefaultValueFactory = _ => 100 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first one.", DefaultValueFactory = _ => 1 };
    private static readonly Option<string> Pictures = new("--pictures") { Description = "A folder for pictures of where they got stuck." };
    private static readonly Option<string[]> Levels = new("--levels")
    {
        Description = "What to play here, each with its last wave: 2:0", Hidden = true, AllowMultipleArgumentsPerToken = true,
    };

    public static Command Create()
    {
        var command = new Command("newcomers", "Let newcomers who don't do as told learn the game; a line for each who gets stuck.")
        {
            Runs, Seed, Pictures, Levels,
        };
        command.SetAction(result =>
        {
            var (runs, seed, pictures) = (result.GetValue(Runs), result.GetValue(Seed), result.GetValue(Pictures));
            if (result.GetValue(Levels) is { Length: > 0 } levels)
                return Play(runs, seed, pictures, [.. levels.Select(level => level.Split(':').Select(int.Parse).ToArray())]);

            if (!TryFindLessons(seed, pictures, out levels))
                return 1;

            string[] folder = pictures == null ? [] : ["--pictures", pictures];
            return Spread.Run([(["newcomers", .. folder, "--levels", .. levels], runs)], seed, Console.WriteLine) ? 0 : 1;
        });
        return command;
    }

    private static bool TryFindLessons(int seed, string pictures, out string[] levels)
    {
        using var scout = new RestlessNewcomer(seed, isCalm: true);
        var stuck = scout.Play(Enumerable.Range(1, CountLevels()).Select(level => KeyValuePair.Create(level, WholeLevel)));
        levels = [.. Plan(scout.Lessons).Select(level => $"{level.Key}:{level.Value}")];
        Console.WriteLine(Json.Write(new { lessons = scout.LessonsLearnt, levels }));
        return !Tell(scout, stuck, pictures);
    }

    private static int CountLevels()
    {
        using var game = new SilentGame();
        return game.Service<ChapterManager>().GetTotalLevelCount();
    }

    /// <summary>The levels with lessons, up to the last wave that has one. To one in the menu leads the end of the level before.</summary>
    private static SortedDictionary<int, int> Plan(IEnumerable<(int Level, int Wave)> lessons)
    {
        var plan = new SortedDictionary<int, int>();
        foreach (var (level, wave) in lessons)
        {
            plan[level] = wave;
            if (wave < 0 && level > 1)
                plan[level - 1] = WholeLevel;
        }

        return plan;
    }

    private static int Play(int runs, int seed, string pictures, IReadOnlyList<int[]> levels)
    {
        var hasStuck = false;
        for (var run = seed; run < seed + runs; run++)
        {
            using var newcomer = new RestlessNewcomer(run);
            var stuck = newcomer.Play(levels.Select(level => KeyValuePair.Create(level[0], level[1])));
            hasStuck |= Tell(newcomer, stuck, pictures);
        }

        return hasStuck ? 1 : 0;
    }

    private static bool Tell(RestlessNewcomer newcomer, StuckReport stuck, string pictures)
    {
        if (stuck == null)
            return false;

        Console.WriteLine(Json.Write(stuck));
        if (pictures != null)
            newcomer.SavePicture(Path.Combine(Directory.CreateDirectory(pictures).FullName, $"newcomer-{stuck.seed}.png"));
        return true;
    }
}
