namespace Sproutmere.Farm;

/// <summary>Which stage a crop has reached. Thresholds are the shares of a cycle at which its stages begin.</summary>
public static class FarmGrowthTiming
{
    public static IReadOnlyList<float> EvenThresholds(int stageCount) =>
        [.. Enumerable.Range(0, Math.Max(0, stageCount)).Select(stage => stage / (float)stageCount)];

    public static float CycleProgress(double elapsedSeconds, double cycleDurationSeconds) =>
        cycleDurationSeconds <= 0 ? 1 : (float)Math.Clamp(elapsedSeconds / cycleDurationSeconds, 0, 1);

    /// <returns>-1 if there are no stages.</returns>
    public static int StageIndexFor(float cycleProgress, IReadOnlyList<float> thresholds) =>
        Math.Max(thresholds.Count(threshold => cycleProgress >= threshold), Math.Min(1, thresholds.Count)) - 1;
}
