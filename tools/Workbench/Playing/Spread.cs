using System.Diagnostics;

namespace Sproutmere.Workbench;

/// <summary>Runs commands many times, on all cores, in processes of their own.</summary>
internal static class Spread
{
    private const int LargestBatch = 25;

    /// <summary>Plays battles.</summary>
    /// <param name="options">Further ones of the command "play".</param>
    /// <inheritdoc cref="Run(IReadOnlyList{ValueTuple{string[], int}}, int, Action{string})"/>
    public static bool Run(int level, int runs, int seed, string[] options, Action<string> take) => Run([(level, runs)], seed, options, take);

    /// <inheritdoc cref="Run(int, int, int, string[], Action{string})"/>
    public static bool Run(IReadOnlyList<(int Level, int Runs)> levels, int seed, string[] options, Action<string> take) =>
        Run([.. levels.Select(level => ((string[])["play", "--here", "--level", $"{level.Level}", .. options], level.Runs))], seed, take);

    /// <param name="jobs">Commands of the workbench, without --runs and --seed.</param>
    /// <param name="take">Called with each printed line, by several threads.</param>
    /// <returns>Whether all came to an end.</returns>
    public static bool Run(IReadOnlyList<(string[] Command, int Runs)> jobs, int seed, Action<string> take)
    {
        // A process needs some battles until its code is fast, so none has only a single run.
        var batch = Math.Clamp(jobs.Sum(job => job.Runs) / Environment.ProcessorCount, 2, LargestBatch);
        var batches =
            from job in jobs
            from first in Enumerable.Range(0, (job.Runs + batch - 1) / batch).Select(number => number * batch)
            select (job.Command, First: first, Runs: Math.Min(batch, job.Runs - first));
        return batches.AsParallel().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(part => Run(part.Command, part.Runs, seed + part.First, take)).ToArray().All(isOver => isOver);
    }

    private static bool Run(string[] command, int runs, int seed, Action<string> take)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(Spread).Assembly.Location);
        foreach (var argument in (string[])[.. command, "--runs", $"{runs}", "--seed", $"{seed}"])
            start.ArgumentList.Add(argument);

        using var process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
            take(line);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
