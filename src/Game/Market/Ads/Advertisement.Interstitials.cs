using Pelico.Sdk.Ads;

namespace TobHelper;

/// <summary>Ads between two levels. The callback runs when the ad is gone, or at once if there is none.</summary>
partial class Advertisement
{
    private const string BeforeLevel = "level_started";
    private const string AfterWin = "level_completed";
    private const string AfterLoss = "level_failed";
    private const string AfterPerk = "roguelike_selected";

    private GameState? _pendingStageResult; // of a stage that has not been followed by a request for an ad yet
    private bool _isNextSpared; // because the player has watched one of his own will since the last

    public bool HasNoAds() => noAdsManager.HasNoAdsEntitlement();

    public void ActivateNoAds() => noAdsManager.ActivateNoAds();

    public bool IsInterstitialReady() =>
        IsInitialized() && !HasNoAds() && !noAdsManager.AreBuyersSpared && nest.InterstitialAds.IsAdAvailable();

    public void TryShowBeforeLevelInterstitial(Action<bool> onComplete)
    {
        if (config.InterstitialTriggerBeforeLevelEnable)
            TryShowInterstitialWithFirstNotice(BeforeLevel, onComplete);
        else
            onComplete?.Invoke(false);
    }

    /// <summary>On the way from a stage to the menu. Each stage brings one ad at most.</summary>
    public void TryShowPendingStageInterstitial(Action<bool> onComplete)
    {
        var result = _pendingStageResult;
        _pendingStageResult = null;
        if (result == GameState.Finish)
            TryShowInterstitialWithFirstNotice(AfterWin, onComplete);
        else if (result == GameState.Fail && !config.InterstitialShowAfterWinOnly)
            TryShowInterstitialWithFirstNotice(AfterLoss, onComplete);
        else
            onComplete?.Invoke(false);
    }

    /// <param name="level">The run level that brought the choice of a perk.</param>
    public void TryShowPerkInterstitial(int level, Action<bool> onComplete)
    {
        if (config.InterstitialDuringLevelEnable && IsInterstitialReady()
            && level - 1 > config.InterstitialDuringLevelStartAfterXRoguelikeChoice)
            ShowInterstitial(onComplete, AfterPerk);
        else
            onComplete?.Invoke(false);
    }

    /// <param name="onComplete">Called with whether an ad was shown.</param>
    /// <param name="from">The occasion, for reports.</param>
    public void ShowInterstitial(Action<bool> onComplete, string from)
    {
        var reason =
            !IsInitialized() ? "Advertisement is not initialized yet, skipping interstitial..."
            : HasNoAds() ? "No Ads is active, skipping interstitial..."
            : noAdsManager.AreBuyersSpared ? "Interstitials after IAP are disabled, skipping interstitial..."
            : !IsLevelReached() ? $"Interstitial blocked by level. Current level: {chapterManager.EndlessLevelIndex}, required: {config.InterstitialFirstShownLevel}."
            : !IsInterstitialReady() ? "Interstitial is not ready yet, skipping it..."
            : _isNextSpared ? "The player has watched a rewarded ad, skipping interstitial..."
            : null;
        _isNextSpared = false;
        if (reason == null)
        {
            WatchInterstitial(onComplete, from).Forget();
            return;
        }

        TobLogger.LogAlways(reason);
        onComplete?.Invoke(false);
    }

    private async Task WatchInterstitial(Action<bool> onComplete, string from)
    {
        TobLogger.LogAlways("Showing interstitial...");
        var isShown = await Show(nest.InterstitialAds, "interstitial") != AdOutcome.Failed;
        if (isShown)
        {
            noAdsManager.RegisterInterstitialShown();
            analytics.LogAdInterstitial(from, "", "");
            milestones.RecordInterstitialWatched();
        }

        TobLogger.LogAlways(isShown ? "Interstitial is showed successfully" : "Failed to show interstitial");
        onComplete?.Invoke(isShown);
    }

    /// <summary>Before the very first ad, the player is told that there are ads, and how to get rid of them.</summary>
    private void TryShowInterstitialWithFirstNotice(string from, Action<bool> onComplete)
    {
        if (!IsLevelReached() || _isNextSpared || !IsInterstitialReady() || !noAdsManager.ShouldShowAdNoticeBeforeFirstInterstitial()
            || !noAdsManager.ShowAdNoticePopup(OnAdNoticeResolved))
            ShowInterstitial(onComplete, from);

        void OnAdNoticeResolved(AdNoticePopupAction action)
        {
            if (action is AdNoticePopupAction.None or AdNoticePopupAction.Dismissed)
                onComplete?.Invoke(false);
            else if (action == AdNoticePopupAction.WatchAds
                || !noAdsManager.ShowNoAdsPopup(NoAdsOfferType.None, () => ShowInterstitial(onComplete, from)))
                ShowInterstitial(onComplete, from);
        }
    }

    private bool IsLevelReached() => chapterManager.EndlessLevelIndex >= config.InterstitialFirstShownLevel;

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state is GameState.Fail or GameState.Finish)
            _pendingStageResult = signal.state;
    }
}
