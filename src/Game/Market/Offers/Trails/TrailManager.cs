namespace Sproutmere;

/// <summary>
/// A way of gifts, some of them for sale, which are taken one after another. At its end waits a grand prize. After some days the
/// trail rests, and then begins anew. Each trail has a class of its own, which says where it is kept.
/// </summary>
public abstract class TrailManager(TrailSettings settings, OfferServices services) : IInitializable, ITickable
{
    public abstract string Title { get; }

    public IReadOnlyList<TrailStepSettings> Steps { get; } = settings.Steps.WithRewards(step => step.rewards);
    public Rewards GrandPrizeRewards => settings.GrandPrizeRewards;
    public int UnlockLevel => settings.UnlockLevel;
    public bool ShowProgressBar => settings.ShowProgressBar;
    public TrailResources Resources => settings.Resources;

    /// <summary>How many steps the player has taken. That is also the index of the next one.</summary>
    public int ClaimedCount => Math.Clamp(Saved.claimedCount, 0, Steps.Count);

    /// <summary>From the tap on a step until the player has seen its rewards.</summary>
    public bool IsStepClaimInProgress { get; private set; }

    public bool IsUnlocked => services.Chapters.EndlessLevelIndex >= UnlockLevel;
    public bool IsCompleted => Steps.Count > 0 && ClaimedCount == Steps.Count;
    public bool IsGrandPrizeReady => IsCompleted && GrandPrizeRewards.Count > 0 && !Saved.grandPrizeClaimed;
    public bool IsGrandPrizeClaimed => Saved.grandPrizeClaimed;

    /// <summary>Whether there is anything left for the player, now or when he has reached the level.</summary>
    public bool IsOffered => settings.IsEnabled && Steps.Count > 0 && Window.IsOpen && (!IsCompleted || HasPrize);

    /// <summary>Whether the player has earned something beside the steps.</summary>
    public virtual bool HasPrize => IsGrandPrizeReady;

    /// <summary>Something can be taken for nothing.</summary>
    public bool HasGift => IsOffered && IsUnlocked && (HasPrize || Steps[ClaimedCount].IsFree && FindObstacle(Steps[ClaimedCount]) == null);

    /// <summary>0 if the trail stays for ever.</summary>
    public float RemainingSeconds => Window.RemainingSeconds;

    protected abstract TrailSectionStorage Saved { get; }

    /// <summary>What reports call it.</summary>
    protected abstract ResourceFrom Source { get; }

    protected OfferServices Services => services;

    /// <summary>This and the next as in <see cref="IAPOfferCooldownChangedSignal"/>.</summary>
    protected virtual string System => $"{Source}";
    protected virtual string OfferId => "section";

    private OfferWindow Window => field ??= new(System, OfferId, () => Saved, services.Loop.Clock, services.Storage, services.Signals)
    {
        OpenHours = settings.ResetIntervalDays * 24 + settings.ResetIntervalHours,
        RestHours = settings.RefreshCooldownHours,
        Renew = Renew,
    };

    public void Initialize()
    {
        if (settings.IsEnabled && Saved.configVersion != settings.ConfigVersion)
            ApplyConfigChange();
        Update();
    }

    public void Tick()
    {
        if (services.Loop.Clock.IsNewSecond)
            Update();
    }

    /// <summary>A step with its rewards as the player gets them.</summary>
    public TrailStepSettings GetStep(int index) =>
        Steps[index] is { IsFree: true } gift ? gift with { rewards = services.Rewards.Grow(gift.rewards) } : Steps[index];

    /// <summary>Empty for a gift.</summary>
    public string GetPriceText(TrailStepSettings step) => services.Store.GetPriceText(step.product);

    /// <summary>What the player lacks for a step even when it is its turn, or null.</summary>
    public virtual string FindObstacle(TrailStepSettings step) => null;

    /// <summary>Takes the next step, which may have to be bought first.</summary>
    /// <param name="celebrate">Shows how the player gets on. The rewards follow then.</param>
    public void ClaimStep(Func<Task> celebrate)
    {
        if (IsStepClaimInProgress || !IsOffered || !IsUnlocked || IsCompleted || FindObstacle(Steps[ClaimedCount]) != null)
            return;

        IsStepClaimInProgress = true;
        var (index, step) = (ClaimedCount, Steps[ClaimedCount]);
        if (step.IsFree)
        {
            Claim(index, celebrate).Forget();
            return;
        }

        services.Store.Buy(step.product, $"{Source}", result =>
        {
            if (result.IsSuccess)
                Claim(index, celebrate).Forget();
            else
                IsStepClaimInProgress = false;
        }, Title, GetStep(index).rewards);
    }

    /// <summary>Gives the next prize that waits for the player.</summary>
    public void ClaimPrize()
    {
        if (!IsOffered || !HasPrize)
            return;

        var (rewards, source) = TakePrize();
        services.Rewards.ClaimWithPopup(rewards, source);
    }

    /// <summary>For developers: the trail begins anew at once.</summary>
    public void ResetAllDebug() => Window.Restart();

    /// <summary>What reports call the rewards of a step.</summary>
    protected virtual string GetReportName(int step) => Steps[step].IsFree ? "" : $"{Steps[step].product}";

    /// <summary>Notes that the player has the next prize that waits for him.</summary>
    protected virtual (Rewards Prize, ResourceInfo Source) TakePrize()
    {
        Saved.grandPrizeClaimed = true;
        return (GrandPrizeRewards, ResourceInfo.Source(Source, "farm_treasures_grand_prize"));
    }

    /// <summary>Everything begins anew.</summary>
    protected virtual void Renew()
    {
        KeepPrizes();
        (Saved.claimedCount, Saved.grandPrizeClaimed) = (0, false);
    }

    private void Update()
    {
        if (!settings.IsEnabled)
            return;

        Window.Update();
        if (!Window.IsOpen)
            KeepPrizes();
    }

    // What the player has earned stays his when the trail ends before he takes it.
    private void KeepPrizes()
    {
        while (HasPrize)
        {
            var (rewards, source) = TakePrize();
            services.Rewards.Keep(rewards, source);
        }
    }

    private async Task Claim(int index, Func<Task> celebrate)
    {
        if (index == ClaimedCount) // the trail may have begun anew while the player was in the store
            Saved.claimedCount = index + 1;
        services.Storage.SaveSoon();
        try
        {
            var (step, source) = (GetStep(index), ResourceInfo.Source(Source, GetReportName(index)));
            await services.Rewards.ClaimWithPopup(step.rewards, source, isPurchase: !step.IsFree, after: celebrate());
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
