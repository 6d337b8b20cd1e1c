using Sproutmere.Pinball;

namespace Sproutmere.Farm;

/// <summary>While the player is away, the farm makes pinballs.</summary>
public sealed class FarmAfkManager(
    FarmManager farmManager, FarmSettings settings, IStorage storage, SignalBus signalBus, FeatureUnlockManager featureUnlock,
    RewardManager rewardManager, Clock clock) : IInitializable
{
    public event Action AfkChanged;

    public bool IsUnlocked => featureUnlock.IsUnlocked(GameFeature.Pinball);

    public int BallsPerInterval => settings.GetAfkBallsPerInterval(storage.Data.chapters.endlessChapterIndex - 1);

    private FarmAfkStorage Saved => farmManager.Storage.afk;

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(_ => Republish());
        signalBus.Subscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);
        farmManager.ClocksResolved += OnClocksResolved;
        farmManager.Ticked += Republish; // there may be new balls, or room for them
        farmManager.ResolveClocks();
    }

    public FarmAfkState GetState() => FarmAfkClock.Project(
        Saved.lastClaimedAt, clock.UtcNow, BallsPerInterval, settings.AfkIntervalMinutes, settings.AfkMaxWindowHours);

    public FarmAfkClaimResult CanClaim() =>
        !farmManager.IsAvailable ? FarmAfkClaimResult.Unavailable
        : !IsUnlocked ? FarmAfkClaimResult.Locked
        : !GetState().HasClaimable ? FarmAfkClaimResult.NothingToClaim
        : !rewardManager.CanUse(Balls(1)) ? FarmAfkClaimResult.BallLimitReached
        : FarmAfkClaimResult.Success;

    /// <summary>Adds the balls to those of the pinball mode, and shows them.</summary>
    public FarmAfkClaimResult Claim()
    {
        farmManager.ResolveClocks();
        if (CanClaim() is not FarmAfkClaimResult.Success and var fault)
            return fault;

        var state = GetState();
        Saved.lastClaimedAt = state.isCapped
            ? clock.UtcNow
            : Saved.lastClaimedAt.AddMinutes(state.completedIntervals * settings.AfkIntervalMinutes); // the next balls are under way
        storage.SaveSoon();
        signalBus.Fire(new FarmAfkClaimedSignal(state.claimable));
        Republish();

        rewardManager.ClaimWithPopup(Balls(state.claimable), ResourceInfo.Source(ResourceFrom.garden, "garden_idle"));
        return FarmAfkClaimResult.Success;
    }

    private static RewardData Balls(int amount) => new() { type = RewardType.Pinball, pinball = new(PinballRewardType.Ball, amount) };

    // Nothing is made for a mode that the player doesn't know yet.
    private void OnClocksResolved(DateTime now)
    {
        var before = Saved.lastClaimedAt;
        var isProducing = before != default && BallsPerInterval > 0 && IsUnlocked;
        Saved.lastClaimedAt = isProducing ? before : now;
        if (Saved.lastClaimedAt != before)
            storage.SaveSoon();
        Republish();
    }

    private void OnFeatureUnlocked(FeatureUnlockedSignal signal)
    {
        if (signal.feature == GameFeature.Pinball)
            farmManager.ResolveClocks();
    }

    private void Republish()
    {
        farmManager.SetNotification(FarmNotificationSource.Afk, CanClaim() == FarmAfkClaimResult.Success);
        AfkChanged?.Invoke();
    }
}

public enum FarmAfkClaimResult
{
    Success = 0,
    Unavailable = 1,
    Locked = 2,
    NothingToClaim = 3,
    BallLimitReached = 4,
}
