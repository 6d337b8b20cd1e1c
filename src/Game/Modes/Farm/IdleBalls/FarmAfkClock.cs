namespace Sproutmere.Farm;

/// <summary>Reckons what the farm has made since the last visit.</summary>
public static class FarmAfkClock
{
    /// <param name="lastClaimedAt">UTC; the zero date if production has not begun.</param>
    public static FarmAfkState Project(
        DateTime lastClaimedAt, DateTime now, int ballsPerInterval, int intervalMinutes, int maxWindowHours)
    {
        var maxIntervals = maxWindowHours * 60 / intervalMinutes;
        if (ballsPerInterval < 1 || maxIntervals < 1)
            return default;

        var interval = TimeSpan.FromMinutes(intervalMinutes);
        var since = lastClaimedAt;
        var elapsed = since == default || since > now ? TimeSpan.Zero : now - since;
        var completed = (int)Math.Min(elapsed / interval, maxIntervals);
        var isCapped = completed == maxIntervals;
        var running = isCapped ? interval : elapsed - completed * interval;
        return new()
        {
            claimable = ballsPerInterval * completed,
            completedIntervals = completed,
            capacity = ballsPerInterval * maxIntervals,
            ballsPerInterval = ballsPerInterval,
            isCapped = isCapped,
            intervalRatio = (float)(running / interval),
            timeUntilNextPayout = interval - running,
        };
    }
}

/// <param name="claimable">Balls that wait for the player.</param>
/// <param name="capacity">The farm stops when there are so many.</param>
/// <param name="isCapped">It has stopped.</param>
/// <param name="intervalRatio">How near the next balls are, from 0 to 1.</param>
public readonly record struct FarmAfkState(
    int claimable, int completedIntervals, int capacity, int ballsPerInterval, bool isCapped, float intervalRatio,
    TimeSpan timeUntilNextPayout)
{
    public bool HasClaimable => claimable > 0;
    public bool IsProducing => ballsPerInterval > 0;
}
