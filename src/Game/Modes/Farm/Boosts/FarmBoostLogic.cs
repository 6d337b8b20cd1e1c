namespace Sproutmere.Farm;

/// <summary>
/// Counts uses within a window of some hours. It begins with the first use; when it is over, all uses are there again.
/// </summary>
public static class FarmBoostLogic
{
    public static bool TargetsAllFields(FarmBoostType type) => type == FarmBoostType.Sun;

    public static TimeSpan TimeUntilRefresh(DateTime startedAt, DateTime now, int refreshHours)
    {
        var rest = startedAt == default ? TimeSpan.Zero : startedAt.AddHours(refreshHours) - now;
        return rest > TimeSpan.Zero ? rest : TimeSpan.Zero;
    }

    /// <summary>Ends a window that is over.</summary>
    /// <returns>Whether anything has changed.</returns>
    public static bool Resolve(ref int uses, ref DateTime startedAt, DateTime now, int refreshHours)
    {
        if (startedAt == default || now < startedAt.AddHours(refreshHours))
            return false;

        (uses, startedAt) = (0, default);
        return true;
    }

    public static void ConsumeBoostUsage(ref int uses, ref DateTime startedAt, DateTime now)
    {
        if (uses < 1)
            startedAt = now;
        uses++;
    }

    public static int Remaining(int used, int limit) => Math.Max(0, limit - used);
}
