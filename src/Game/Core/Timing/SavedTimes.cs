namespace Sproutmere;

/// <summary>
/// Lets saved moments and days stay true whatever happens to the clock of the computer. When it is set back, they all go back with it:
/// what was an hour ago is still an hour ago, so nothing is locked until the old time returns, and nothing is given again.
/// <para>Features only save universal time as <see cref="DateTime"/>, and days as <see cref="DateOnly"/>.</para>
/// </summary>
public sealed class SavedTimes(Clock clock, IStorage storage) : IInitializable, ITickable
{
    // Clocks are corrected by seconds all the time.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    // Computers with an empty battery begin in an old year, until somebody sets their clock.
    private static readonly TimeSpan FarBack = TimeSpan.FromDays(30);

    // No feature looks further ahead.
    private static readonly TimeSpan LongestPlan = TimeSpan.FromDays(31);

    /// <summary>How long the game hadn't run when it was started.</summary>
    public TimeSpan Absence { get; private set; }

    public void Initialize() => Absence = FollowClock();

    public void Tick()
    {
        if (clock.IsNewSecond)
            FollowClock();
    }

    /// <returns>The time that has truly passed.</returns>
    private TimeSpan FollowClock()
    {
        var (saved, now) = (storage.Data.times, clock.UtcNow);
        var passed = now - saved.lastSeenAt;
        if (saved.lastSeenAt == default)
        {
            BringBack(now);
            passed = TimeSpan.Zero;
        }
        else if (passed < -Tolerance)
        {
            MoveAll(passed);
            saved.setBackBy -= passed;
            passed = TimeSpan.Zero;
        }
        else if (saved.setBackBy >= FarBack && passed >= saved.setBackBy - FarBack / 2)
        {
            // The clock is right again: it wasn't the player who was away for so long.
            var step = passed < saved.setBackBy ? passed : saved.setBackBy;
            MoveAll(step);
            saved.setBackBy = TimeSpan.Zero;
            passed -= step;
        }

        saved.lastSeenAt = now;
        return passed;
    }

    // Older versions left behind what they had saved while the clock was ahead.
    private void BringBack(DateTime now)
    {
        var (latest, tomorrow) = (now + LongestPlan, clock.Today.AddDays(1));
        Json.ChangeAll<DateTime>(storage.Data, moment => moment > latest ? now : moment);
        Json.ChangeAll<DateOnly>(storage.Data, day => day > tomorrow ? clock.Today : day);
    }

    private void MoveAll(TimeSpan step)
    {
        var seen = storage.Data.times.lastSeenAt;
        var days = clock.DayOf(seen + step).DayNumber - clock.DayOf(seen).DayNumber;
        Json.ChangeAll<DateTime>(storage.Data, moment => moment == default ? default : Move(moment, step));
        Json.ChangeAll<DateOnly>(storage.Data, day => day == default ? default : DateOnly.FromDayNumber(Math.Max(0, day.DayNumber + days)));
    }

    // What would lie before all time was long ago anyway.
    private static DateTime Move(DateTime moment, TimeSpan step) => new(Math.Max(0, moment.Ticks + step.Ticks), DateTimeKind.Utc);
}

public sealed class TimeStorage
{
    /// <summary>The latest moment at which the game ran.</summary>
    public DateTime lastSeenAt;

    /// <summary>How far the clock has been set back since it was last right.</summary>
    public TimeSpan setBackBy;
}
