namespace Sproutmere.Farm;

/// <summary>Reckons with the times of the farm (UTC). The zero date stands for what has not begun.</summary>
public static class FarmCycleClock
{
    public static DateTime CycleEndsAt(DateTime cycleStartedAt, int cycleDurationMinutes) =>
        cycleStartedAt.AddMinutes(Math.Max(0, cycleDurationMinutes));

    public static bool HasCycleEnded(DateTime now, DateTime cycleStartedAt, int cycleDurationMinutes) =>
        now >= CycleEndsAt(cycleStartedAt, cycleDurationMinutes);

    /// <summary>Seconds since the start of the cycle. After its end they stand still.</summary>
    public static double ElapsedSeconds(DateTime now, DateTime cycleStartedAt, int cycleDurationMinutes) =>
        Math.Clamp((now - cycleStartedAt).TotalSeconds, 0, CycleDurationSeconds(cycleDurationMinutes));

    public static double ClampedElapsedHours(DateTime now, DateTime cycleStartedAt, int cycleDurationMinutes) =>
        ElapsedSeconds(now, cycleStartedAt, cycleDurationMinutes) / 3600;

    public static double CycleDurationSeconds(int cycleDurationMinutes) => Math.Max(0, cycleDurationMinutes) * 60;
}
