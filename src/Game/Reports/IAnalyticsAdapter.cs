namespace TobHelper;

/// <summary>A service that receives reports. Each decides for itself what it sends on and what it leaves out.</summary>
public interface IAnalyticsAdapter
{
    void GameLoaded(GameLoadedInfo info);
    void MainMenuLoaded();
    void GameplayStarted();
    void MenuOpened(string menuName);
    void MenuClosed(string menuName, Dictionary<string, object> extraData);
    void TutorialStepStarted(int stepId);
    void TutorialStepCompleted(int stepId);
    void TutorialStepFailed(int stepId);
    void MissionStarted(MissionStartedInfo info);
    void MissionFailed(MissionFailedInfo info);
    void MissionCompleted(MissionCompletedInfo info);
    void LevelStarted(LevelStartedInfo info);
    void LevelCompleted(LevelCompletedInfo info);
    void LevelFailed(LevelFailedInfo info);
    void GameEnded();
    void ItemObtained(ItemObtainedInfo info);
    void ItemUpgraded(ItemUpgradedInfo info);
    void ItemConsumed(ItemConsumedInfo info);
    void GachaRoll(GachaRollInfo info);
    void SeedPackOpened(SeedPackOpenedInfo info);
    void ResourceFlow(ResourceFlowInfo info);
    void RewardedAdSuggested(string ad);
    void IAPSuggested(IAPSuggestedInfo info);
    void RetentionDX(RetentionDXInfo info);
    void RVWatchedX(RVWatchedXInfo info);
    void ISWatchedX(ISWatchedXInfo info);
    void SessionTimeX(SessionTimeXInfo info);
    void LevelAchievedX(LevelAchievedXInfo info);
    void LogEvent(string eventName, List<AnalyticsParam> analyticsParams);
    void LogPurchase(PurchaseInfo purchase);
    void LogAdRewarded(string adLocation, string adID, string adProvider);
    void LogAdInterstitial(string adLocation, string adID, string adProvider);
}
