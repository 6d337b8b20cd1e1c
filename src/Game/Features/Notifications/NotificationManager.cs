namespace Sproutmere;

/// <summary>
/// Plans what the farm calls after a player who stays away: each day of the first week, and again after the second one. The game
/// leaves nothing behind on the computer when it ends, so the player hears the last call when he returns.
/// </summary>
public sealed class NotificationManager(
    NotificationRepository repository, IStorage storage, SignalBus signalBus, Clock clock, SavedTimes times) : IInitializable
{
    public const int FirstLaterDay = 14;

    private static readonly TimeSpan ShortAbsence = TimeSpan.FromDays(1); // who was here yesterday needs no reminder

    private LocalizationKey? _missed; // the last call that the player hasn't heard

    private DateTime FirstDay => storage.Data.notification.firstDay.ToDateTime(default);

    public void Initialize()
    {
        if (storage.Data.notification.firstDay == default)
            storage.Data.notification.firstDay = clock.Today;
        signalBus.Subscribe<PlayerLoginSignal>(_ => FindMissed());
    }

    /// <summary>All calls of the first month, in their order.</summary>
    public IEnumerable<(DateTime Time, LocalizationKey Text)> Plan()
    {
        var later = repository.Later.ToArray();
        new Randomness((int)FirstDay.Ticks).Shuffle(later); // always the same for this player
        var days = repository.FirstWeek.Select((text, i) => (Day: i + 1, text))
            .Concat(later.Select((text, i) => (Day: FirstLaterDay + i, text)));
        return days.Select(call => (FirstDay.AddDays(call.Day) + repository.DailyTime, call.text));
    }

    /// <summary>Lets a player who has returned hear the last call that he has missed.</summary>
    /// <returns>Whether there was one.</returns>
    public bool TellMissed()
    {
        if (_missed is not { } call)
            return false;

        Toast.Show(LocalizationService.Get(call));
        DropMissed();
        return true;
    }

    public void DropMissed() => _missed = null;

    private void FindMissed()
    {
        if (times.Absence < ShortAbsence)
            return;

        var (left, now) = (clock.Now - times.Absence, clock.Now);
        var missed = Plan().Where(call => call.Time > left && call.Time <= now).ToArray();
        _missed = missed.Length > 0 ? missed[^1].Text : null;
    }
}
