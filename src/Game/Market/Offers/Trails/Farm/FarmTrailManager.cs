namespace Sproutmere;

public sealed class FarmTrailManager(
    FarmTrailSettings settings, RewardManager rewardManager, PurchaseService store, ChapterManager chapterManager, IStorage storage,
    Clock clock, SignalBus signalBus, GameLoop loop)
    : TrailManager(settings, rewardManager, store, chapterManager, storage, clock, signalBus), IScheduledOffer
{
    private readonly IStorage _storage = storage;

    public OfferKeyReference Key => new(InAppPurchaseProductCategory.FarmTrail);
    public bool IsAvailable => IsOffered && IsUnlocked;

    protected override TrailSectionStorage Saved => _storage.Data.shop.farmTrail;
    protected override ResourceFrom Source => ResourceFrom.FarmTrail;

    public void ShowPopup() => loop.Scene.Popup<FarmTrailPopup>().Show();
}

public sealed record FarmTrailSettings : TrailSettings
{
    public static FarmTrailSettings Read() => Settings.Read<FarmTrailSettings>("farm-trail");

    public static IEnumerable<ContentFault> FindFaults() => Read().FindFaults("data/farm-trail.json");
}
