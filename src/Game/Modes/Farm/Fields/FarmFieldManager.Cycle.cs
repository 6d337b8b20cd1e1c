namespace Sproutmere.Farm;

/// <summary>
/// The cycle of the crops: all fields are planted together and become ripe together. The next cycle begins when everything was
/// harvested and the player is there to see it.
/// </summary>
partial class FarmFieldManager
{
    private FarmCyclePhase _publishedPhase;

    /// <summary>The phase has changed.</summary>
    public event Action<FarmCycleState> CycleStateChanged;

    private bool HasCycleEnded(DateTime now) => FarmCycleClock.HasCycleEnded(now, Farm.cycleStartedAt, settings.CycleDurationMinutes);

    public FarmCycleState GetCycleState() => GetCycleState(clock.UtcNow);

    /// <summary>Plants all fields anew, if all were harvested.</summary>
    public FarmFieldActionResult StartNextCycle()
    {
        farmManager.ResolveClocks();
        if (!FarmFieldLogic.AllEmpty(Farm))
            return FarmFieldActionResult.NotAwaitingReplant;
        if (!FarmFieldLogic.ReplantAll(Farm, settings.Plants, clock.UtcNow))
            return FarmFieldActionResult.FieldEmpty;

        PublishChange();
        return FarmFieldActionResult.Success;
    }

    private FarmCycleState GetCycleState(DateTime now)
    {
        var (start, minutes) = (Farm.cycleStartedAt, settings.CycleDurationMinutes);
        var phase = FarmFieldLogic.AnyPlanted(Farm)
            ? HasCycleEnded(now) ? FarmCyclePhase.HarvestReady : FarmCyclePhase.Growing
            : start == default ? FarmCyclePhase.Empty : FarmCyclePhase.AwaitingReplant;
        return new(phase, start, FarmCycleClock.CycleEndsAt(start, minutes), GetProgress(now));
    }

    private float GetProgress(DateTime now) => FarmGrowthTiming.CycleProgress(
        FarmCycleClock.ElapsedSeconds(now, Farm.cycleStartedAt, settings.CycleDurationMinutes),
        FarmCycleClock.CycleDurationSeconds(settings.CycleDurationMinutes));

    private void OnClocksResolved(DateTime now)
    {
        if (!farmManager.IsAvailable || !farmManager.IsUnlocked)
            return;

        var isChanged = FarmFieldLogic.EnsureFieldCount(Farm, settings.FieldCount);
        var isFresh = Farm.cycleStartedAt == default && FarmFieldLogic.AllEmpty(Farm);
        if (isFresh)
            isChanged |= FarmFieldLogic.ReplantAll(Farm, settings.Plants, now);
        isChanged |= GrantInitialFertilizer(isFresh);
        AnnouncePhase(now);
        if (!isChanged)
            return;

        storage.SaveSoon();
        FieldsChanged?.Invoke();
    }

    // Farms that are older than this gift don't get it.
    private bool GrantInitialFertilizer(bool isFresh)
    {
        if (Farm.initialFertilizerGranted)
            return false;

        Farm.initialFertilizerGranted = true;
        if (isFresh && settings.InitialFertilizer > 0)
        {
            currencyManager.Add(
                CurrencyType.Fertilizer, settings.InitialFertilizer, ResourceInfo.Source(ResourceFrom.garden, "initial"));
        }

        return true;
    }

    private void OnStorageLoaded(StorageLoadedSignal signal)
    {
        _publishedPhase = FarmCyclePhase.Empty;
        AnnouncePhase(clock.UtcNow, isEndAnnounced: false);
        FieldsChanged?.Invoke();
    }

    private void AnnouncePhase(DateTime now, bool isEndAnnounced = true)
    {
        var state = GetCycleState(now);
        if (state.phase == _publishedPhase)
            return;

        _publishedPhase = state.phase;
        CycleStateChanged?.Invoke(state);
        if (state.phase == FarmCyclePhase.HarvestReady && isEndAnnounced)
            signalBus.Fire(new FarmCycleEndedSignal(now));
    }
}
