namespace TobHelper;

/// <summary>Knows whether the player has bought a game without ads between levels, and when to offer it.</summary>
public sealed class NoAdsManager(
    NoAdsSettings settings, AdvertisementConfigProvider config, IStorage storage, SignalBus signalBus, RewardManager rewardManager,
    PurchaseService store, GameLoop loop) : IInitializable
{
    private const string MainMenuButtonPurchaseSource = "NoAdsMainMenuButton";

    private Action _onPopupFlowEnded; // a callback waits for the popup and everything that follows

    public NoAdsSettings Settings => settings;

    private AdvertisementStorage Saved => storage.Data.advertisement;

    public void Initialize() => store.PurchaseCompleted += OnPurchaseCompleted;

    public bool HasNoAdsEntitlement() => Saved.isNoAdsPurchased;

    public void ActivateNoAds()
    {
        if (!Saved.isNoAdsPurchased)
        {
            Saved.isNoAdsPurchased = true;
            storage.SaveSoon();
        }

        signalBus.Fire(new ActivateNoAdsSignal());
    }

    /// <summary>Players who have bought something may get no ads anyway.</summary>
    public bool AreBuyersSpared => config.DisableInterstitialAfterIap && Saved.hasMadeInAppPurchase;

    public bool CanShowNoAdsSurfaces() => settings.Enabled && !HasNoAdsEntitlement() && !AreBuyersSpared;

    /// <summary>The button appears when the player knows about the ads.</summary>
    public bool CanShowMainMenuButton() =>
        settings.MenuButtonEnabled && CanShowNoAdsSurfaces() && Saved.hasShownAdNoticePopup && settings.ValidOffers.Any();

    public void RegisterInterstitialShown()
    {
        Saved.shownInterstitialCount++;
        storage.SaveSoon();
    }

    public bool ShouldShowAdNoticeBeforeFirstInterstitial() =>
        CanShowNoAdsSurfaces() && !Saved.hasShownAdNoticePopup && Saved.shownInterstitialCount == 0;

    // This popup and the next are in front of every scene, even during a change of scenes.

    /// <returns>False if it can't be shown. Then no callback runs.</returns>
    public bool ShowAdNoticePopup(Action<AdNoticePopupAction> onResolved)
    {
        if (!CanShowNoAdsSurfaces())
            return false;

        Saved.hasShownAdNoticePopup = true;
        storage.SaveSoon();
        signalBus.Fire(new AdCameUpSignal());
        loop.Persistent.Popup<AdNoticePopup>().Show(onResolved);
        return true;
    }

    /// <param name="onHide">Runs when the player has closed the popup or, after a purchase, everything that followed.</param>
    /// <returns>False if there is nothing to show. Then no callback runs.</returns>
    public bool ShowNoAdsPopup(NoAdsOfferType defaultOfferType, Action onHide)
    {
        if (!CanShowNoAdsSurfaces() || !settings.ValidOffers.Any())
            return false;

        _onPopupFlowEnded = onHide;
        Saved.hasShownNoAdsPopup = true;
        storage.SaveSoon();
        loop.Persistent.Popup<NoAdsPopup>().Show(defaultOfferType, EndPopupFlow);
        return true;
    }

    /// <summary>Shows the popup automatically each time the player has seen a certain number of further ads.</summary>
    /// <inheritdoc cref="ShowNoAdsPopup"/>
    public bool TryShowScheduledNoAdsPopup(NoAdsOfferType defaultOfferType, Action onHide)
    {
        if (!IsScheduledNoAdsPopupDue() || !ShowNoAdsPopup(defaultOfferType, onHide))
            return false;

        Saved.lastNoAdsPopupShownAtInterstitialCount = Saved.shownInterstitialCount;
        return true;
    }

    /// <summary>The rewards come by themselves.</summary>
    /// <returns>False if there is no such offer. Then no callback runs.</returns>
    public bool PurchaseOffer(NoAdsOfferType type, string source, Action<Result> onPurchaseResult)
    {
        if (!CanShowNoAdsSurfaces() || settings.GetOffer(type) is not { } offer)
            return false;

        store.Buy(offer.product, source, onPurchaseResult, LocalizationService.Get(LocalizationKey.no_ads), picture: Art.Get("icons/no-ads"));
        return true;
    }

    /// <inheritdoc cref="PurchaseOffer"/>
    public bool HandleMainMenuButtonClick(Action<Result> onPurchaseResult, Action onPopupHide)
    {
        if (!CanShowMainMenuButton())
            return false;

        var offer = settings.GetOfferOrDefault(settings.MainMenuOfferType);
        return settings.MainMenuButtonAction == NoAdsMainMenuButtonAction.OpenPopup
            ? ShowNoAdsPopup(offer.type, onPopupHide)
            : PurchaseOffer(offer.type, MainMenuButtonPurchaseSource, onPurchaseResult);
    }

    private bool IsScheduledNoAdsPopupDue()
    {
        var (first, gap) = (config.NoAdsPopupFirstShownAfterIsX, config.NoAdsPopupCd);
        var last = Saved.lastNoAdsPopupShownAtInterstitialCount;
        return first >= 1 && (last == 0 || gap >= 1) && Saved.shownInterstitialCount >= (last == 0 ? first : last + gap);
    }

    private void OnPurchaseCompleted(InAppPurchaseProductType product)
    {
        if (settings.GetOffer(product) is { IsValid: true, rewards.Count: > 0 } offer)
        {
            rewardManager.ClaimWithPopup(offer.rewards, ResourceInfo.Source(ResourceFrom.NoAds, $"{product}"),
                () => EndPopupFlowAfterOthers().Forget(), isPurchase: true);
        }
    }

    // What was bought may open further popups.
    private async Task EndPopupFlowAfterOthers()
    {
        await loop.Waits.EndOfFrame();
        while (PopupManager.Instance.HasOpenPopups)
            await loop.Waits.Frames();
        EndPopupFlow();
    }

    private void EndPopupFlow() => Invoker.InvokeOnceSafe(ref _onPopupFlowEnded);
}
