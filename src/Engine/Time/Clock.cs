namespace Sproutmere.Engine;

/// <summary>
/// The wall clock of the whole game. An offset lets anyone see days pass; a fixed start makes tests repeatable,
/// time then goes on with the frames.
/// </summary>
public sealed class Clock(TimeZoneInfo? zone = null)
{
    private DateTime? _start;
    private double _passedSeconds;
    private long _second;

    public TimeZoneInfo Zone { get; set; } = zone ?? TimeZoneInfo.Local;
    public TimeSpan Offset { get; set; }

    /// <summary>For all that is saved or counted. <see cref="Now"/> is for the eye: in summer, and on journeys, it jumps.</summary>
    public DateTime UtcNow => (_start?.AddSeconds(_passedSeconds) ?? DateTime.UtcNow) + Offset;
    public DateTime Now => DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone), DateTimeKind.Local);
    public DateOnly Today => DayOf(UtcNow);

    /// <summary>True in the first frame of each second: often enough to look whether something is over.</summary>
    public bool IsNewSecond { get; private set; }

    /// <summary>The player's day at a moment.</summary>
    public DateOnly DayOf(DateTime moment) => DateOnly.FromDateTime(TimeZoneInfo.ConvertTimeFromUtc(moment, Zone));

    /// <summary>Until that day begins for the player.</summary>
    public TimeSpan TimeUntil(DateOnly day) => day.ToDateTime(default) - Now;

    /// <summary>
    /// True once a day, for what comes anew each day; <paramref name="day"/> is the latest one that was begun. Whoever flies west has
    /// seen tomorrow already, so it doesn't begin again.
    /// </summary>
    public bool BeginsDay(ref DateOnly day)
    {
        var today = Today;
        if (day == today || day == today.AddDays(1))
            return false;

        day = today;
        return true;
    }

    /// <summary>From now on the clock shows this moment and goes on only with the frames of the game.</summary>
    public void SetUtc(DateTime moment)
    {
        _start = DateTime.SpecifyKind(moment, DateTimeKind.Utc);
        _passedSeconds = 0;
    }

    internal void Advance(double seconds)
    {
        _passedSeconds += seconds;
        var second = UtcNow.Ticks / TimeSpan.TicksPerSecond;
        (IsNewSecond, _second) = (second != _second, second);
    }
}
