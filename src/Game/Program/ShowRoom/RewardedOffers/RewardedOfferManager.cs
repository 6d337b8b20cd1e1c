namespace Sproutmere;

/// <summary>Start here. Offers something doubled for an ad: a template for scenes that want to.</summary>
public sealed class RewardedOfferManager(
    Advertisement advertisement, ChapterManager chapterManager, RewardedOfferSettings settings, SDKSettings sdkSettings)
{
    private int PlayerLevel => chapterManager.EndlessLevelIndex;

    public bool IsMainMenuOfferAvailable() => sdkSettings.RewardedOffers && PlayerLevel >= settings.ButtonMainMenuStartLevel;

    public RewardedOfferTypeSettings GetMainMenuOffer() => settings.MainMenuOffers[PlayerLevel % settings.MainMenuOffers.Count];

    public bool IsInGameOfferAvailable() => sdkSettings.RewardedOffers && PlayerLevel >= settings.ButtonInGameStartLevel;

    /// <summary>Stays the same for some levels.</summary>
    public RewardedOfferTypeSettings GetInGameOffer()
    {
        var turn = (PlayerLevel - settings.ButtonInGameStartLevel) / settings.ButtonInGameChangeFrequency;
        return settings.InGameOffers[turn % settings.InGameOffers.Count];
    }

    public bool IsPopupOfferReady()
    {
        var levels = PlayerLevel - settings.PopupOfferStartLevel;
        return sdkSettings.RewardedOffers && DeviceManager.HasInternet() && levels >= 0
            && settings.PopupOffers.Count > 0 && levels % settings.PopupOfferFrequency == 0;
    }

    /// <summary>A different one each time.</summary>
    public RewardedOfferTypeSettings GetPopupOffer(int turn) => settings.PopupOffers[turn % settings.PopupOffers.Count];

    /// <summary>Shows the ad for an offer.</summary>
    /// <param name="from">Where the player chose it.</param>
    /// <param name="onResolved">Runs after the ad, whether it brought something or not. Without an ad the offer stays.</param>
    public void Purchase(RewardedOfferTypeSettings offer, string from, Action onResolved)
    {
        if (!advertisement.CanResolveRewarded())
        {
            Toast.Show(LocalizationService.Get(LocalizationKey.rewarded_is_not_ready));
            return;
        }

        advertisement.ShowRewarded($"{offer.Type}", from, (isEarned, message) =>
        {
            if (!isEarned)
                Toast.Show(message);
            onResolved();
        });
    }
}

/// <summary>The player wants the offer of the popup.</summary>
public readonly record struct RewardedOfferPanelClickedSignal(RewardedOfferTypes rewardedOfferType);
