using System.CommandLine;
using System.Diagnostics;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets a scripted player play levels of the campaign, as fast as the machine can. A line a run.</summary>
internal static class PlayCommand
{
    private static readonly Option<int> Level = new("--level") { Description = "The player level.", DefaultValueFactory = _ => 1 };
    private static readonly Option<int> Runs = new("--runs") { Description = "How often to play it.", DefaultValueFactory = _ => 1 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first run.", DefaultValueFactory = _ => 1 };
    private static readonly Option<bool> Careless = new("--careless") { Description = "Place anything anywhere, and save coins." };
    private static readonly Option<bool> Here = new("--here") { Description = "Play one after the other in this process.", Hidden = true };

    public static Command Create()
    {
        var command = new Command("play", "Let a scripted player play a level.") { Level, Runs, Seed, Careless, Here };
        command.SetAction(result =>
        {
            var (level, runs, seed) = (result.GetValue(Level), result.GetValue(Runs), result.GetValue(Seed));
            return result.GetValue(Here) || runs == 1
                ? RunHere(level, runs, seed, result.GetValue(Careless))
                : RunSpread(level, runs, seed, result.GetValue(Careless));
        });
        return command;
    }

    private static int RunHere(int level, int runs, int seed, bool isCareless)
    {
        var hasFailed = false;
        for (var run = seed; run < seed + runs; run++)
        {
            try
            {
                using var game = new SilentGame(seed: run);
                game.Reach(level);
                Console.WriteLine(Json.Write(new ScriptedPlayer(game, isCareless).Play()));
            }
            catch (Exception fault)
            {
                Log.Error($"Level {level} with seed {run} did not end.", fault);
                hasFailed = true;
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static int RunSpread(int level, int runs, int seed, bool isCareless)
    {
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
                "play", "--here", "--level", $"{level}", "--runs", $"{Math.Min(batch, runs - first)}", "--seed", $"{seed + first}",
            })
                start.ArgumentList.Add(argument);
            if (isCareless)
                start.ArgumentList.Add("--careless");

            using var process = Process.Start(start)!;
            while (process.StandardOutput.ReadLine() is { } line)
                Console.WriteLine(line);
            process.WaitForExit();
            if (process.ExitCode != 0)
                Interlocked.Increment(ref failures);
        });
        return failures == 0 ? 0 : 1;
    }
}
