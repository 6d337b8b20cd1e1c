namespace Sproutmere;

/// <summary>
/// A way of gifts, some of them for sale, which are taken one after another. At its end waits a grand prize. After some days the
/// trail rests, and then begins anew. Each trail has a class of its own, which says where it is kept.
/// </summary>
public abstract class TrailManager(
    TrailSettings settings, RewardManager rewardManager, PurchaseService store, ChapterManager chapterManager, IStorage storage,
    Clock clock, SignalBus signalBus) : IInitializable, ITickable
{
    public IReadOnlyList<TrailStepSettings> Steps => settings.Steps;
    public Rewards GrandPrizeRewards => settings.GrandPrizeRewards;
    public int UnlockLevel => settings.UnlockLevel;

    /// <summary>How many steps the player has taken. That is also the index of the next one.</summary>
    public int ClaimedCount => Math.Min(Saved.claimedCount, Steps.Count);

    /// <summary>From the tap on a step until the player has seen its rewards.</summary>
    public bool IsStepClaimInProgress { get; private set; }

    public bool IsUnlocked => chapterManager.EndlessLevelIndex >= UnlockLevel;
    public bool IsCompleted => Steps.Count > 0 && ClaimedCount == Steps.Count;
    public bool IsGrandPrizeReady => IsCompleted && GrandPrizeRewards.Count > 0 && !Saved.grandPrizeClaimed;
    public bool IsGrandPrizeClaimed => Saved.grandPrizeClaimed;

    /// <summary>Whether there is anything left for the player, now or when he has reached the level.</summary>
    public bool IsOffered => settings.IsEnabled && Window.IsOpen && (!IsCompleted || IsGrandPrizeReady);

    /// <summary>Something can be taken for nothing.</summary>
    public bool HasGift => IsOffered && IsUnlocked && (IsGrandPrizeReady || Steps[ClaimedCount].IsFree);

    /// <summary>0 if the trail stays for ever.</summary>
    public float RemainingSeconds => Window.RemainingSeconds;

    protected abstract TrailSectionStorage Saved { get; }

    /// <summary>What reports call it.</summary>
    protected abstract ResourceFrom Source { get; }

    private OfferWindow Window => field ??= new($"{Source}", "section", () => Saved, clock, storage, signalBus)
    {
        OpenHours = settings.ResetIntervalDays * 24,
        RestHours = settings.RefreshCooldownHours,
        Renew = () => (Saved.claimedCount, Saved.grandPrizeClaimed) = (0, false),
    };

    public void Initialize()
    {
        if (settings.IsEnabled && Saved.configVersion != settings.ConfigVersion)
            ApplyConfigChange();
        Tick();
    }

    public void Tick()
    {
        if (settings.IsEnabled)
            Window.Update();
    }

    /// <summary>Empty for a gift.</summary>
    public string GetPriceText(TrailStepSettings step) => store.GetPriceText(step.product);

    /// <summary>Takes the next step, which may have to be bought first.</summary>
    /// <param name="celebrate">Shows how the player gets on. The rewards follow then.</param>
    public void ClaimStep(Func<Task> celebrate)
    {
        if (IsStepClaimInProgress || !IsOffered || !IsUnlocked || IsCompleted)
            return;

        IsStepClaimInProgress = true;
        var (index, step) = (ClaimedCount, Steps[ClaimedCount]);
        if (step.IsFree)
        {
            Claim(index, celebrate).Forget();
            return;
        }

        store.Buy(step.product, $"{Source}", result =>
        {
            if (result.IsSuccess)
                Claim(index, celebrate).Forget();
            else
                IsStepClaimInProgress = false;
        });
    }

    public void ClaimGrandPrize()
    {
        if (!IsOffered || !IsGrandPrizeReady)
            return;

        Saved.grandPrizeClaimed = true;
        storage.Save(true);
        rewardManager.ClaimWithPopup(GrandPrizeRewards, ResourceInfo.Source(Source, "farm_treasures_grand_prize"));
    }

    private async Task Claim(int index, Func<Task> celebrate)
    {
        if (index == ClaimedCount) // the trail may have begun anew while the player was in the store
            Saved.claimedCount = index + 1;
        storage.Save(true);
        try
        {
            var step = Steps[index];
            var source = ResourceInfo.Source(Source, step.IsFree ? "" : $"{step.product}");
            await rewardManager.ClaimWithPopup(step.rewards, source, isPurchase: !step.IsFree, after: celebrate());
        }
        finally
        {
            IsStepClaimInProgress = false;
        }
    }

    private void ApplyConfigChange()
    {
        if (settings.ProgressUpdatePolicy == TrailProgressUpdatePolicy.ResetOnConfigChange)
            Window.Restart();
        Saved.claimedCount = ClaimedCount;
        Saved.grandPrizeClaimed &= IsCompleted;
        Saved.configVersion = settings.ConfigVersion;
    }
}
