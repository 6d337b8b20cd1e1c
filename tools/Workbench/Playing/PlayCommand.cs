using System.Collections.Concurrent;
using System.CommandLine;
using System.Diagnostics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Lets a scripted player play levels of the campaign or stages of a side mode, as fast as the machine can. A line a run, or a row a level.</summary>
internal static class PlayCommand
{
    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "The player level, or several. In a side mode, the number of the stage.", DefaultValueFactory = _ => [1], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<GameMode> Mode = new("--mode")
    {
        Description = "What to play.", DefaultValueFactory = _ => GameMode.Default,
    };
    private static readonly Option<int> Runs = new("--runs") { Description = "How often to play it.", DefaultValueFactory = _ => 1 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first run.", DefaultValueFactory = _ => 1 };
    private static readonly Option<bool> Careless = new("--careless") { Description = "Place anything anywhere, and save coins." };
    private static readonly Option<bool> Quit = new("--quit")
    {
        Description = "Close the game in a random wave, continue, and look for differences.",
    };
    private static readonly Option<bool> Table = new("--table") { Description = "Sum the runs of each level up in a row." };
    private static readonly Option<bool> Here = new("--here") { Description = "Play one after the other in this process.", Hidden = true };

    public static Command Create()
    {
        var command = new Command("play", "Let a scripted player play a level.") { Mode, Levels, Runs, Seed, Careless, Quit, Table, Here };
        command.SetAction(result =>
        {
            var (mode, levels, runs, seed) = (result.GetValue(Mode), result.GetValue(Levels), result.GetValue(Runs), result.GetValue(Seed));
            var (isCareless, quits, sumsUp) = (result.GetValue(Careless), result.GetValue(Quit), result.GetValue(Table));
            if (sumsUp)
                Console.WriteLine(LevelSummary.Head);
            return levels.Max(level => result.GetValue(Here) || runs == 1 && !sumsUp
                ? RunHere(mode, level, runs, seed, isCareless, quits)
                : RunSpread(mode, level, runs, seed, isCareless, quits, sumsUp));
        });
        return command;
    }

    private static int RunHere(GameMode mode, int level, int runs, int seed, bool isCareless, bool quits)
    {
        var hasFailed = false;
        for (var run = seed; run < seed + runs; run++)
        {
            try
            {
                var report = quits ? Comeback.Play(level, run, isCareless) : Play(mode, level, run, isCareless);
                Console.WriteLine(Json.Write(report));
                hasFailed |= report.differences?.Count > 0;
            }
            catch (Exception fault)
            {
                Log.Error($"{mode} {level} with seed {run} did not end.", fault);
                hasFailed = true;
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static PlayReport Play(GameMode mode, int level, int seed, bool isCareless)
    {
        using var game = new SilentGame(seed: seed);
        if (mode == GameMode.Default)
        {
            game.Reach(level);
            return new ScriptedPlayer(game, isCareless).Play();
        }

        game.Reach(mode, level);
        var player = new ScriptedPlayer(game, isCareless);
        player.Start(mode, level);
        return player.PlayOn();
    }

    private static int RunSpread(GameMode mode, int level, int runs, int seed, bool isCareless, bool quits, bool sumsUp)
    {
        var battles = new ConcurrentBag<PlayReport>();

        // Each process needs a moment to start, so none plays only a single run.
        var failures = 0;
        var batch = Math.Max(2, (runs + Environment.ProcessorCount - 1) / Environment.ProcessorCount);
        Parallel.For(0, (runs + batch - 1) / batch, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, number =>
        {
            var first = number * batch;
            var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
            if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
                start.ArgumentList.Add(typeof(PlayCommand).Assembly.Location);
            foreach (var argument in new[]
            {
                "play", "--here", "--mode", $"{mode}", "--level", $"{level}", "--runs", $"{Math.Min(batch, runs - first)}", "--seed", $"{seed + first}",
            })
                start.ArgumentList.Add(argument);
            if (isCareless)
                start.ArgumentList.Add("--careless");
            if (quits)
                start.ArgumentList.Add("--quit");

            using var process = Process.Start(start)!;
            while (process.StandardOutput.ReadLine() is { } line)
            {
                if (sumsUp)
                    battles.Add(Json.Read<PlayReport>(line));
                else
                    Console.WriteLine(line);
            }

            process.WaitForExit();
            if (process.ExitCode != 0)
                Interlocked.Increment(ref failures);
        });
        if (!battles.IsEmpty)
            Console.WriteLine(LevelSummary.Describe(battles));
        return failures == 0 ? 0 : 1;
    }
}
