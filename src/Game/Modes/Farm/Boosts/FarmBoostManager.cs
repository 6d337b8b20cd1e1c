namespace Sproutmere.Farm;

/// <summary>Sun, water and spray give growing crops fertilizer for nothing, a few times for free and a few more for ads.</summary>
public sealed class FarmBoostManager(
    FarmManager farmManager, FarmFieldManager fields, FarmSettings settings, IStorage storage, SignalBus signalBus, Clock clock)
    : IInitializable
{
    public static readonly IReadOnlyList<FarmBoostType> BoostTypes = [FarmBoostType.Sun, FarmBoostType.Water, FarmBoostType.Spray];

    public event Action BoostsChanged;

    private FarmBoostStorage Saved => farmManager.Storage.boosts;

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(_ => PublishChange());
        farmManager.ClocksResolved += _ => PushNotification();
        farmManager.Ticked += PushNotification; // a free use comes back after some hours
        PushNotification();
    }

    public FarmBoostState GetState(FarmBoostType type)
    {
        if (type == FarmBoostType.None)
            return default;

        var now = clock.UtcNow;
        var save = Saved.Find(type) ?? new();
        if (EndOldWindows(save, now))
            storage.SaveSoon();
        return new()
        {
            type = type,
            bonusFertilizer = settings.GetBoostFertilizer(type),
            remainingFree = FarmBoostLogic.Remaining(save.freeUses, settings.BoostFreeUses),
            remainingRewarded = FarmBoostLogic.Remaining(save.rewardedUses, settings.BoostRewardedUses),
            freeLimit = settings.BoostFreeUses,
            rewardedLimit = settings.BoostRewardedUses,
            timeUntilFreeRefresh = FarmBoostLogic.TimeUntilRefresh(save.freeWindowStartedAt, now, settings.BoostFreeRefreshHours),
            timeUntilRewardedRefresh =
                FarmBoostLogic.TimeUntilRefresh(save.rewardedWindowStartedAt, now, settings.BoostRewardedRefreshHours),
        };
    }

    /// <param name="fieldIndex">For water and spray.</param>
    public FarmBoostResult CanUse(FarmBoostType type, int fieldIndex)
    {
        if (!farmManager.IsAvailable)
            return FarmBoostResult.Unavailable;
        if (settings.GetBoostFertilizer(type) <= 0)
            return FarmBoostResult.UnknownBoost;
        if (!fields.GetCycleState().canFertilize)
            return FarmBoostResult.CycleEnded;
        if (!FarmBoostLogic.TargetsAllFields(type) && !fields.GetFieldState(fieldIndex).canFertilize)
            return FarmBoostResult.NoTarget;
        return GetState(type).HasUsesLeft ? FarmBoostResult.Success : FarmBoostResult.LimitReached;
    }

    /// <summary>Takes a free use before one that costs an ad. Whoever calls it has shown the ad.</summary>
    /// <inheritdoc cref="CanUse"/>
    public FarmBoostResult TryUse(FarmBoostType type, int fieldIndex)
    {
        if (CanUse(type, fieldIndex) is not FarmBoostResult.Success and var fault)
            return fault;

        var amount = settings.GetBoostFertilizer(type);
        var result = FarmBoostLogic.TargetsAllFields(type) ? fields.ApplyBoostToAll(amount) : fields.ApplyBoost(fieldIndex, amount);
        if (result != FarmFieldActionResult.Success)
            return result == FarmFieldActionResult.CycleEnded ? FarmBoostResult.CycleEnded : FarmBoostResult.NoTarget;

        CountUse(Saved.Get(type));
        storage.SaveSoon();
        PublishChange();
        return FarmBoostResult.Success;
    }

    /// <summary>The player has watched an ad, but then it was too late for the boost: the next use is free.</summary>
    public void GiveBack(FarmBoostType type)
    {
        Saved.Get(type).freeUses--;
        storage.SaveSoon();
        PublishChange();
    }

    private bool EndOldWindows(FarmBoostSave save, DateTime now) =>
        FarmBoostLogic.Resolve(ref save.freeUses, ref save.freeWindowStartedAt, now, settings.BoostFreeRefreshHours)
        | FarmBoostLogic.Resolve(ref save.rewardedUses, ref save.rewardedWindowStartedAt, now, settings.BoostRewardedRefreshHours);

    private void CountUse(FarmBoostSave save)
    {
        if (FarmBoostLogic.Remaining(save.freeUses, settings.BoostFreeUses) > 0)
            FarmBoostLogic.ConsumeBoostUsage(ref save.freeUses, ref save.freeWindowStartedAt, clock.UtcNow);
        else
            FarmBoostLogic.ConsumeBoostUsage(ref save.rewardedUses, ref save.rewardedWindowStartedAt, clock.UtcNow);
    }

    private void PublishChange()
    {
        PushNotification();
        BoostsChanged?.Invoke();
    }

    private void PushNotification() => farmManager.SetNotification(
        FarmNotificationSource.Boost,
        farmManager.IsAvailable && fields.GetCycleState().canFertilize
            && BoostTypes.Any(type => GetState(type) is { bonusFertilizer: > 0, IsFree: true }));
}

public enum FarmBoostResult
{
    Success = 0,
    Unavailable = 1,
    UnknownBoost = 2,
    NoTarget = 3,
    CycleEnded = 4,
    LimitReached = 5,
}

/// <param name="rewardedLimit">Uses that cost an ad.</param>
/// <param name="timeUntilFreeRefresh">0 while no use is missing.</param>
public readonly record struct FarmBoostState(
    FarmBoostType type, int bonusFertilizer, int remainingFree, int remainingRewarded, int freeLimit, int rewardedLimit,
    TimeSpan timeUntilFreeRefresh, TimeSpan timeUntilRewardedRefresh)
{
    public bool HasUsesLeft => remainingFree + remainingRewarded > 0;
    public bool IsFree => remainingFree > 0;

    /// <summary>When none is left: until there is one again.</summary>
    public TimeSpan TimeUntilUse => timeUntilFreeRefresh < timeUntilRewardedRefresh ? timeUntilFreeRefresh : timeUntilRewardedRefresh;
}
