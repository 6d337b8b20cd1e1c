using Pelico.Sdk.Ads;
using PelicoGames.PelicoNest;
using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>All ads of the game are requested here. The game is paused and silent while one is shown.</summary>
public sealed partial class Advertisement(
    PelicoNest nest, SignalBus signalBus, Analytics analytics, AttributionEventsTracker milestones, ChapterManager chapterManager,
    AdvertisementConfigProvider config, NoAdsManager noAdsManager, CurrencyManager currencyManager, TimeManager timeManager,
    IAdScreen screen, FirstLevels firstLevels, GameLoop loop) : IInitializable, IRewardTaker
{
    private const float SecondsToAppear = 1; // before the player is told what he waits for

    public IReadOnlyList<RewardType> Takes => [RewardType.NoAds];

    public void Initialize()
    {
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        signalBus.Subscribe<ActivateNoAdsSignal>(_ => TobLogger.LogAlways("Applied No Ads state to advertisement agent."));
    }

    /// <summary>Whether the player is offered more for an ad where he hasn't asked for it.</summary>
    public bool MayOfferUnasked => chapterManager.EndlessLevelIndex >= firstLevels.AdOffers;

    public bool IsInitialized() => nest.IsInitialized;

    public bool HasSkipIts() => currencyManager.Has(CurrencyType.SkipIts, 1);

    public bool IsRewardedReady() => IsInitialized() && nest.RewardedAds.IsAdAvailable();

    /// <summary>Whether <see cref="ShowRewarded"/> can give the player something now.</summary>
    public bool CanResolveRewarded() => HasSkipIts() || IsRewardedReady();

    /// <summary>Gives the player something: at once for a skip-it, otherwise after an ad.</summary>
    /// <param name="unitId">One of <see cref="RewardedAdUnits"/>.</param>
    /// <param name="from">Where in the game it is asked for.</param>
    /// <param name="onRewardedResult">Runs exactly once. If nothing was earned, the message says why.</param>
    public void ShowRewarded(string unitId, string from, Action<bool, string> onRewardedResult)
    {
        if (!IsInitialized())
        {
            TobLogger.LogAlways("Advertisement is not initialized yet, skipping rewarded ad...");
            onRewardedResult?.Invoke(false, LocalizationService.Get(ads_not_started));
        }
        else if (HasSkipIts())
        {
            TobLogger.LogAlways($"Used Skip It for rewarded ad -> {unitId} / {from}");
            currencyManager.Remove(CurrencyType.SkipIts, 1, ResourceInfo.Sink(ResourceSink.RewardedVideoAd, unitId));
            onRewardedResult?.Invoke(true, "");
            signalBus.Fire(new RewardedAdCompletedSignal(true, unitId, from, isSkipped: true));
        }
        else if (!IsRewardedReady())
        {
            TobLogger.LogAlways("Rewarded ad is not ready yet, skipping it...");
            onRewardedResult?.Invoke(false, LocalizationService.Get(DeviceManager.HasInternet() ? rewarded_ad_not_ready : no_connection));
        }
        else
            WatchRewarded(unitId, from, onRewardedResult).Forget();
    }

    private async Task WatchRewarded(string unitId, string from, Action<bool, string> onRewardedResult)
    {
        TobLogger.LogAlways($"Showing rewarded ad -> {unitId} / {from}");
        var outcome = await Show(nest.RewardedAds, unitId);
        var isSuccess = outcome == AdOutcome.Rewarded;
        if (isSuccess)
        {
            TobLogger.LogAlways($"Rewarded ad is showed successfully -> {unitId} / {from}");
            analytics.LogAdRewarded(from, unitId, "");
            milestones.RecordRewardedAdWatched();
            _isNextSpared = true;
            onRewardedResult?.Invoke(true, "");
        }
        else
        {
            TobLogger.LogAlways($"Failed to show rewarded ad -> {unitId} / {from}");
            onRewardedResult?.Invoke(false, LocalizationService.Get(outcome == AdOutcome.Hidden ? ad_closed_early : rewarded_ad_failed));
        }

        signalBus.Fire(new RewardedAdCompletedSignal(isSuccess, unitId, from));
    }

    private async Task<AdOutcome> Show(FullScreenAds ads, string placement)
    {
        HoldGame(true);
        var watching = ads.ShowAd(placement);
        await Task.WhenAny(watching, loop.Waits.UnscaledSeconds(SecondsToAppear));
        var isLate = !watching.IsCompleted && !screen.IsTaken;
        if (isLate)
            Toast.Show(LocalizationService.Get(ad_is_late));

        var outcome = await watching;
        HoldGame(false);
        if (outcome != AdOutcome.Failed)
            signalBus.Fire(new AdCameUpSignal());
        if (isLate && outcome == AdOutcome.Failed)
            Toast.Show(LocalizationService.Get(ad_did_not_come));
        return outcome;
    }

    // The player's settings are not changed, because the game may be closed during an ad.
    private void HoldGame(bool isHeld)
    {
        loop.Speaker.Paused = isHeld;
        if (isHeld)
            timeManager.PauseGame();
        else
            timeManager.UnPauseGame();
        signalBus.Fire(new GameplayPauseSignal(isHeld));
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.NoAds)
            noAdsManager.ActivateNoAds();
    }
}
