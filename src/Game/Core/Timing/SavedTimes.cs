namespace Sproutmere;

/// <summary>
/// Lets saved moments and days stay true whatever happens to the clock of the computer. When it is set back, they all go back with it:
/// what was an hour ago is still an hour ago, so nothing is locked until the old time returns. When it goes there again, they follow, so
/// nothing is given twice.
/// <para>Features only save universal time as <see cref="DateTime"/>, and days as <see cref="DateOnly"/>.</para>
/// </summary>
public sealed class SavedTimes(Clock clock, IStorage storage) : IInitializable, ITickable
{
    // Clocks are corrected by seconds all the time.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    // No clock shows such a time.
    private static readonly DateTime EndOfTime = new(2300, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    // No feature looks further ahead.
    private static readonly TimeSpan LongestPlan = TimeSpan.FromDays(31);

    /// <summary>How long the game hadn't run when it was started.</summary>
    public TimeSpan Absence { get; private set; }

    public void Initialize()
    {
        Absence = FollowClock();
        BringBack(clock.UtcNow);
    }

    public void Tick()
    {
        if (clock.IsNewSecond)
            FollowClock();
    }

    /// <returns>The time that has truly passed.</returns>
    private TimeSpan FollowClock()
    {
        var (saved, now) = (storage.Data.times, clock.UtcNow);
        if (saved.lastSeenAt == default || saved.lastSeenAt > EndOfTime)
        {
            saved.lastSeenAt = now;
            return TimeSpan.Zero;
        }

        var step = now - saved.lastSeenAt;
        var isSetBack = step < -Tolerance;
        var notPassed = isSetBack ? step : FindRepeated(step);
        if (notPassed != TimeSpan.Zero)
            MoveAll(notPassed);
        if (isSetBack)
            saved.knownAhead.Add(TimeSpan.Zero);
        saved.knownAhead = [.. saved.knownAhead.Select(ahead => ahead - step).Where(ahead => ahead > Tolerance)];
        saved.lastSeenAt = now;
        return step - notPassed;
    }

    /// <summary>
    /// How much of a step forward only leads back to where the clock has been before: it was set right after a time in an old year, or is
    /// set ahead for another gift. A step of less than half the way is a day like others, so that nobody waits for the old time to return.
    /// </summary>
    private TimeSpan FindRepeated(TimeSpan step)
    {
        var known = storage.Data.times.knownAhead.Where(ahead => ahead <= 2 * step).DefaultIfEmpty().Max();
        return known < step ? known : step;
    }

    // Nothing may be locked for ever, by a damaged value or by a version that saved while the clock was ahead.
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

    /// <summary>How far after that moment it has been before, for each time that it was set back.</summary>
    public List<TimeSpan> knownAhead = [];
}
