namespace Sproutmere.Garden;

/// <summary>Keeps the seeds. They come back with time, up to a capacity; those from ads and gems go beyond it.</summary>
public sealed partial class SeedManager(GardenSettings settings, IStorage storage, Clock clock, Analytics analytics)
    : IInitializable, ITickable
{
    private const string ResourceName = "Seedling";

    /// <summary>Seeds came or went.</summary>
    public event Action<SeedStateChangeType> Changed;

    public int CurrentSeed => Saved.currentSeed;
    public int TotalCapacity => Settings.TotalCapacity;
    public bool IsFull => CurrentSeed >= TotalCapacity;

    private SeedSettings Settings => settings.Seeds;
    private SeedStorage Saved => storage.Data.garden.seed;
    private TimeSpan Interval => TimeSpan.FromMinutes(Settings.RegenerationMinutes);

    public void Initialize()
    {
        if (!Saved.isInitialized)
            (Saved.isInitialized, Saved.currentSeed) = (true, TotalCapacity);
        Regenerate();
        storage.SaveSoon();
    }

    public void Tick()
    {
        if (Regenerate())
            Changed?.Invoke(SeedStateChangeType.Gained);
    }

    /// <summary>Zero while there are enough.</summary>
    public TimeSpan GetRemainingTimeForNextSeed()
    {
        var rest = Saved.regenerationStartedAt + Interval - clock.UtcNow;
        return Saved.regenerationStartedAt == default || rest < TimeSpan.Zero ? TimeSpan.Zero : rest;
    }

    public bool TryRemoveSeed(int amount)
    {
        if (amount <= 0)
            return true;

        Tick(); // one may just have grown
        if (CurrentSeed < amount)
            return false;

        Saved.currentSeed -= amount;
        Report(amount, ResourceInfo.Sink(ResourceSink.Zengarden, $"{ResourceName}_Zengarden"));
        Regenerate();
        storage.SaveSoon();
        Changed?.Invoke(SeedStateChangeType.Spent);
        return true;
    }

    /// <summary>Adds seeds, also beyond the capacity.</summary>
    public void AddSeedOverflow(int amount)
    {
        Tick();
        Saved.currentSeed += amount;
        Report(amount, ResourceInfo.Source(ResourceFrom.Zengarden, $"{ResourceName}_Zengarden"));
        Regenerate();
        storage.SaveSoon();
        Changed?.Invoke(SeedStateChangeType.Gained);
    }

    /// <summary>Lets seeds grow up to now, and tells whether any came.</summary>
    private bool Regenerate()
    {
        var now = clock.UtcNow;
        if (IsFull)
        {
            Saved.regenerationStartedAt = default;
            return false;
        }

        if (Saved.regenerationStartedAt == default)
            Saved.regenerationStartedAt = now;
        var intervals = (int)((now - Saved.regenerationStartedAt) / Interval);
        if (intervals < 1)
            return false;

        // What has passed of the present interval is kept.
        var grown = Math.Min(intervals * Settings.RegeneratedSeedCount, TotalCapacity - CurrentSeed);
        Saved.currentSeed += grown;
        Saved.regenerationStartedAt = IsFull ? default : Saved.regenerationStartedAt + intervals * Interval;
        Report(grown, ResourceInfo.Source(ResourceFrom.Zengarden, $"{ResourceName}_Zengarden_Regenerated"));
        storage.SaveSoon();
        return true;
    }

    private void Report(int amount, ResourceInfo info) => analytics.ResourceFlow(new(ResourceName, amount, CurrentSeed, info));
}

public enum SeedStateChangeType
{
    None = 0,
    Spent = 1,
    Gained = 2,
}
