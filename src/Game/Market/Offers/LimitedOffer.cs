using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Something that is sold for money for some hours, and perhaps only a few times. Its time begins when the player can have it.
/// </summary>
public abstract class LimitedOffer(LimitedOfferSettings settings, ResourceFrom source, OfferServices services)
    : IScheduledOffer
{
    public abstract OfferKeyReference Key { get; }

    /// <summary>Whether the player can buy it now.</summary>
    public bool IsAvailable => IsUnlocked && IsOfUse && !IsSoldOut && Window.IsOpen;

    /// <summary>0 if it stays.</summary>
    public float RemainingSeconds => IsUnlocked ? Window.RemainingSeconds : 0;

    protected abstract bool IsUnlocked { get; }

    /// <summary>Whether the player gains something from all that it holds.</summary>
    protected virtual bool IsOfUse => true;

    protected abstract LimitedOfferStorage Saved { get; }
    protected OfferServices Services => services;

    /// <summary>This and the next as in <see cref="IAPOfferCooldownChangedSignal"/>.</summary>
    protected virtual string System => $"{source}";
    protected virtual string OfferId => "section";

    private bool IsSoldOut => settings.purchaseLimit > 0 && Saved.purchaseCount >= settings.purchaseLimit;

    private OfferWindow Window => field ??= new(System, OfferId, () => Saved, services.Loop.Clock, services.Storage, services.Signals)
    {
        OpenHours = settings.offerDurationHours,
        RestHours = settings.refreshCooldownHours,
    };

    /// <summary>Looks once a second whether its time has come or is over.</summary>
    public void Tick()
    {
        if (services.Loop.Clock.IsNewSecond)
            Update();
    }

    public virtual void Update()
    {
        if (IsUnlocked && !IsSoldOut)
            Window.Update();
    }

    public abstract void ShowPopup();

    /// <summary>Empty for what is not sold.</summary>
    public string GetPriceText(InAppPurchaseProductType product) => services.Store.GetPriceText(product);

    /// <summary>Asks the player to pay. The rewards show themselves then.</summary>
    /// <param name="name">What reports call the rewards.</param>
    /// <param name="celebrate">Shows what was bought; the rewards wait for its end. Not called if the player changes his mind.</param>
    protected void Sell(
        InAppPurchaseProductType product, IReadOnlyList<RewardData> rewards, string name, Func<Task> celebrate, string title = null)
    {
        if (!IsAvailable)
        {
            Toast.Show(LocalizationService.Get(offer_unavailable));
            return;
        }

        services.Store.Buy(product, $"{source}", result =>
        {
            if (result.IsSuccess)
                Give(rewards, name, celebrate?.Invoke());
            else if (!result.IsCancelled)
                Toast.Show(result.Message);
        }, title, rewards);
    }

    private void Give(IReadOnlyList<RewardData> rewards, string name, Task celebration)
    {
        Saved.purchaseCount++;
        if (settings.purchaseLimit == 0)
            Window.RestAfterPurchase();
        services.Rewards.ClaimWithPopup(rewards, ResourceInfo.Source(source, name), isPurchase: true, after: celebration);
        services.Signals.Fire(new IAPOfferCooldownChangedSignal(System, OfferId, IsAvailable));
    }
}

public abstract record LimitedOfferSettings
{
    /// <summary>How often one player can buy of it. 0: any number of times, but then it rests after each.</summary>
    [AtLeast(0)] public int purchaseLimit { get; init; }

    /// <summary>0 for what stays.</summary>
    [AtLeast(0)] public float offerDurationHours { get; init; }

    /// <summary>How long it is gone then.</summary>
    [AtLeast(0)] public float refreshCooldownHours { get; init; }
}

public class LimitedOfferStorage : OfferTimes
{
    public int purchaseCount;
}

/// <summary>What all that sell offers need.</summary>
public sealed class OfferServices(
    ChapterManager chapters, RewardManager rewards, PurchaseService store, IStorage storage, SignalBus signals, GameLoop loop)
{
    public ChapterManager Chapters => chapters;
    public RewardManager Rewards => rewards;
    public PurchaseService Store => store;
    public IStorage Storage => storage;
    public SignalBus Signals => signals;
    public GameLoop Loop => loop;
}
