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
    private static readonly Option<bool> Quit = new("--quit")
    {
        Description = "Close the game in a random wave, continue, and look for differences.",
    };
    private static readonly Option<bool> Here = new("--here") { Description = "Play one after the other in this process.", Hidden = true };

    public static Command Create()
    {
        var command = new Command("play", "Let a scripted player play a level.") { Level, Runs, Seed, Careless, Quit, Here };
        command.SetAction(result =>
        {
            var (level, runs, seed) = (result.GetValue(Level), result.GetValue(Runs), result.GetValue(Seed));
            return result.GetValue(Here) || runs == 1
                ? RunHere(level, runs, seed, result.GetValue(Careless), result.GetValue(Quit))
                : RunSpread(level, runs, seed, result.GetValue(Careless), result.GetValue(Quit));
        });
        return command;
    }

    private static int RunHere(int level, int runs, int seed, bool isCareless, bool quits)
    {
        var hasFailed = false;
        for (var run = seed; run < seed + runs; run++)
        {
            try
            {
                var report = quits ? Comeback.Play(level, run, isCareless) : Play(level, run, isCareless);
                Console.WriteLine(Json.Write(report));
                hasFailed |= report.differences?.Count > 0;
            }
            catch (Exception fault)
            {
                Log.Error($"Level {level} with seed {run} did not end.", fault);
                hasFailed = true;
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static PlayReport Play(int level, int seed, bool isCareless)
    {
        using var game = new SilentGame(seed: seed);
        game.Reach(level);
        return new ScriptedPlayer(game, isCareless).Play();
    }

    private static int RunSpread(int level, int runs, int seed, bool isCareless, bool quits)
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
            if (quits)
                start.ArgumentList.Add("--quit");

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
