using System.Diagnostics;

namespace Sproutmere.Workbench;

/// <summary>Plays many battles on all cores, in processes of their own.</summary>
internal static class Spread
{
    private const int LargestBatch = 8;

    /// <param name="options">Further ones of the command "play".</param>
    /// <param name="take">Called with the line of each battle, by several threads.</param>
    /// <returns>Whether all battles came to an end.</returns>
    public static bool Run(int level, int runs, int seed, string[] options, Action<string> take) => Run([(level, runs)], seed, options, take);

    /// <inheritdoc cref="Run(int, int, int, string[], Action{string})"/>
    public static bool Run(IReadOnlyList<(int Level, int Runs)> levels, int seed, string[] options, Action<string> take)
    {
        // Each process needs a moment to start, so none plays only a single run.
        var batch = Math.Clamp(levels.Sum(level => level.Runs) / Environment.ProcessorCount, 2, LargestBatch);
        var batches =
            from level in levels
            from first in Enumerable.Range(0, (level.Runs + batch - 1) / batch).Select(number => number * batch)
            select (level.Level, First: first, Runs: Math.Min(batch, level.Runs - first));
        return batches.AsParallel().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(part => Play(part.Level, part.Runs, seed + part.First, options, take)).ToArray().All(isOver => isOver);
    }

    private static bool Play(int level, int runs, int seed, string[] options, Action<string> take)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(Spread).Assembly.Location);
        foreach (var argument in (string[])["play", "--here", "--level", $"{level}", "--runs", $"{runs}", "--seed", $"{seed}", .. options])
            start.ArgumentList.Add(argument);

        using var process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
            take(line);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
