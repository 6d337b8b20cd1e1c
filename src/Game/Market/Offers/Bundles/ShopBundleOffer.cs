using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A bundle as the player meets it: whether he can buy it now, and until when.</summary>
public sealed class ShopBundleOffer(
    ShopBundleOfferSettings settings, ChapterManager chapterManager, SoldierManager heroes, RewardManager rewardManager,
    PurchaseService store, IStorage storage, SignalBus signalBus, GameLoop loop) : IScheduledOffer
{
    private readonly OfferWindow _window = new(
        "Bundle", $"{settings.product}", () => GetSaved(storage, settings), loop.Clock, storage, signalBus)
    {
        OpenHours = settings.offerDurationHours,
        RestHours = settings.refreshCooldownHours,
    };

    public ShopBundleOfferSettings Settings => settings;
    public OfferKeyReference Key => new(InAppPurchaseProductCategory.Bundles, settings.product);
    public string Title => LocalizationService.Get(settings.titleKey);
    public string PriceText => store.GetPriceText(settings.product);

    /// <summary>What it would cost without the offer. Empty if nothing is saved.</summary>
    public string OldPriceText => store.GetOldPriceText(settings.product, settings.offerValue);

    /// <summary>How many the player can still buy. Null if that has no end, or isn't told.</summary>
    public string AvailabilityText => settings.showAvailabilityText && settings.purchaseLimit > 0
        ? LocalizationService.Get(available_with_number, settings.purchaseLimit - Saved.purchaseCount, settings.purchaseLimit)
        : null;

    /// <summary>It holds cards of many heroes.</summary>
    public bool HasTeam => settings.rewards.Count(reward => reward.type == RewardType.Cards) > 4;

    public bool IsAvailable => IsUnlocked && !IsSoldOut && _window.IsOpen;
    public float RemainingSeconds => _window.RemainingSeconds;

    private ShopBundleOfferSaveData Saved => GetSaved(storage, settings);
    private bool IsSoldOut => settings.purchaseLimit > 0 && Saved.purchaseCount >= settings.purchaseLimit;

    private bool IsUnlocked => chapterManager.EndlessLevelIndex >= settings.unlockLevel &&
        (settings.unlockHero == SoldierType.Undefined || heroes.IsUnlocked(settings.unlockHero));

    /// <summary>Its time begins when the player can have it.</summary>
    public void Update()
    {
        if (IsUnlocked && !IsSoldOut)
            _window.Update();
    }

    public void ShowPopup() => loop.Scene.Popup<ShopBundleOfferPopup>().Show(this);

    /// <summary>Asks the player to pay. The rewards show themselves then.</summary>
    public void Buy(Action<Result> onResult)
    {
        if (!IsAvailable)
        {
            onResult(Result.Error(LocalizationService.Get(offer_unavailable)));
            return;
        }

        store.Buy(settings.product, "Bundle", result =>
        {
            if (result.IsSuccess)
                Give();
            onResult(result);
        }, Title);
    }

    private static ShopBundleOfferSaveData GetSaved(IStorage storage, ShopBundleOfferSettings settings) =>
        storage.Data.shop.bundleOffers.GetSaveData(settings.product);

    private void Give()
    {
        Saved.purchaseCount++;
        if (settings.purchaseLimit == 0)
            _window.RestAfterPurchase();
        rewardManager.ClaimWithPopup(settings.rewards, ResourceInfo.Source(ResourceFrom.Bundles, $"{settings.product}"), isPurchase: true);
        signalBus.Fire(new IAPOfferCooldownChangedSignal("Bundle", $"{settings.product}", IsAvailable));
    }
}
