namespace Sproutmere;

public sealed class FarmTrailManager(
    FarmTrailSettings settings, RewardManager rewardManager, PurchaseService store, ChapterManager chapterManager, IStorage storage,
    Clock clock) : TrailManager(settings, rewardManager, store, chapterManager, storage, clock)
{
    private readonly IStorage _storage = storage;

    protected override TrailSectionStorage Saved => _storage.Data.shop.farmTrail;
    protected override ResourceFrom Source => ResourceFrom.FarmTrail;
}

public sealed record FarmTrailSettings : TrailSettings
{
    public static FarmTrailSettings Read() => Settings.Read<FarmTrailSettings>("farm-trail");

    public static IEnumerable<ContentFault> FindFaults() => Read().FindFaults("data/farm-trail.json");
}
