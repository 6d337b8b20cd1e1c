namespace Sproutmere.Farm;

/// <summary>
/// Keeps the farm up to date, whatever the clock did meanwhile: <see cref="ResolveClocks"/> lets all its services catch up. It also
/// knows whether the farm calls for the player.
/// </summary>
public sealed class FarmManager(
    FarmSettings settings, IStorage storage, SignalBus signalBus, FeatureUnlockManager featureUnlock, Clock clock)
    : IInitializable, ITickable
{
    private static readonly TimeSpan TickInterval = TimeSpan.FromSeconds(1);

    private FarmNotificationSource _pushedSources;
    private DateTime _tickedAt;
    private DateTime _cycleEndResolvedFor; // the start of that cycle
    private bool _isResolving;

    /// <summary>Each service brings its times up to this one (UTC).</summary>
    public event Action<DateTime> ClocksResolved;

    /// <summary>Once a second, for what comes by itself.</summary>
    public event Action Ticked;

    public FarmStorage Storage => storage.Data.farm ??= new();

    public bool IsAvailable => settings.IsAvailable;

    public bool IsUnlocked => featureUnlock.IsUnlocked(GameFeature.Farm);

    /// <summary>Something waits for the player.</summary>
    public bool HasNotification =>
        IsAvailable && (_pushedSources != FarmNotificationSource.None || HasRipeFields(clock.UtcNow));

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(OnStorageLoaded);
        signalBus.Subscribe<ApplicationPauseSignal>(OnPaused);
        signalBus.Subscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);
        ResolveClocks();
    }

    /// <summary>Notices the end of a cycle within a second.</summary>
    public void Tick()
    {
        var now = clock.UtcNow;
        if (!IsAvailable || (now - _tickedAt).Duration() < TickInterval) // also when the clock was set back
            return;

        _tickedAt = now;
        Ticked?.Invoke();
        if (Storage.cycleStartedAt == _cycleEndResolvedFor || !HasRipeFields(now))
            return;

        _cycleEndResolvedFor = Storage.cycleStartedAt;
        ResolveClocks();
    }

    public void ResolveClocks()
    {
        if (_isResolving)
            return;

        _isResolving = true;
        try
        {
            ClocksResolved?.Invoke(clock.UtcNow);
        }
        finally
        {
            _isResolving = false;
        }
    }

    /// <summary>Each service says itself whether it has something for the player.</summary>
    public void SetNotification(FarmNotificationSource source, bool value) =>
        _pushedSources = value ? _pushedSources | source : _pushedSources & ~source;

    private bool HasRipeFields(DateTime now) =>
        FarmFieldLogic.AnyPlanted(Storage) && FarmCycleClock.HasCycleEnded(now, Storage.cycleStartedAt, settings.CycleDurationMinutes);

    private void OnStorageLoaded(StorageLoadedSignal signal)
    {
        _cycleEndResolvedFor = default;
        ResolveClocks();
    }

    private void OnPaused(ApplicationPauseSignal signal) => ResolveClocks();

    private void OnFeatureUnlocked(FeatureUnlockedSignal signal)
    {
        if (signal.feature == GameFeature.Farm)
            ResolveClocks();
    }
}

/// <summary>What may call the player to the farm, besides a ripe harvest.</summary>
[Flags]
public enum FarmNotificationSource
{
    None = 0,
    Afk = 1,
    Pass = 2,
    Storage = 4,
    Boost = 8,
}
