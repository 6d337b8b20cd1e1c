using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Something that is sold for money for some hours, and perhaps only a few times. Its time begins when the player can have it.
/// </summary>
/// <param name="offerId">As in <see cref="IAPOfferCooldownChangedSignal"/>.</param>
public abstract class LimitedOffer(LimitedOfferSettings settings, ResourceFrom source, string offerId, OfferServices services)
    : IScheduledOffer
{
    public abstract OfferKeyReference Key { get; }

    /// <summary>Whether the player can buy it now.</summary>
    public bool IsAvailable => IsUnlocked && !IsSoldOut && Window.IsOpen;

    /// <summary>0 if it stays.</summary>
    public float RemainingSeconds => Window.RemainingSeconds;

    protected abstract LimitedOfferStorage Saved { get; }
    protected OfferServices Services => services;
    protected virtual bool IsUnlocked => services.Chapters.EndlessLevelIndex >= settings.unlockLevel;

    private bool IsSoldOut => settings.purchaseLimit > 0 && Saved.purchaseCount >= settings.purchaseLimit;

    private OfferWindow Window => field ??= new($"{source}", offerId, () => Saved, services.Loop.Clock, services.Storage, services.Signals)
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

    public void Update()
    {
        if (IsUnlocked && !IsSoldOut)
            Window.Update();
    }

    public abstract void ShowPopup();

    /// <summary>Empty for what is not sold.</summary>
    public string GetPriceText(InAppPurchaseProductType product) => services.Store.GetPriceText(product);

    /// <summary>Asks the player to pay. The rewards show themselves then.</summary>
    /// <param name="name">What reports call the rewards.</param>
    /// <param name="onBought">Not called if the player changes his mind.</param>
    protected void Sell(
        InAppPurchaseProductType product, IReadOnlyList<RewardData> rewards, string name, Action onBought, string title = null)
    {
        if (!IsAvailable)
        {
            Toast.Show(LocalizationService.Get(offer_unavailable));
            return;
        }

        services.Store.Buy(product, $"{source}", result =>
        {
            if (result.IsSuccess)
            {
                Give(rewards, name);
                onBought?.Invoke();
            }
            else if (!result.IsCancelled)
                Toast.Show(result.Message);
        }, title);
    }

    private void Give(IReadOnlyList<RewardData> rewards, string name)
    {
        Saved.purchaseCount++;
        if (settings.purchaseLimit == 0)
            Window.RestAfterPurchase();
        services.Rewards.ClaimWithPopup(rewards, ResourceInfo.Source(source, name), isPurchase: true);
        services.Signals.Fire(new IAPOfferCooldownChangedSignal($"{source}", offerId, IsAvailable));
    }
}

public abstract record LimitedOfferSettings
{
    [AtLeast(0)] public int unlockLevel { get; init; }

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
