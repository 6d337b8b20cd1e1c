using PelicoGames.PelicoNest;

namespace TobHelper;

/// <summary>
/// Reports everything to the publisher, with the player's possessions at that moment. Purchases and ads are reported elsewhere.
/// </summary>
public sealed class PelicoAnalyticsAdapter(NestAnalytics nest) : IAnalyticsAdapter
{
    // The milestones that the publisher wants to know. All others are left out.
    private static readonly HashSet<int> RetentionDays = [30, 60];
    private static readonly HashSet<int> RewardedAds = [3, 4, .. Tens(80, 200)];
    private static readonly HashSet<int> Interstitials = [.. Tens(90, 200)];
    private static readonly HashSet<int> SessionMinutes = [.. Tens(40, 100)];
    private static readonly HashSet<int> Levels = [.. Enumerable.Range(1, 19).Except([5, 10])];

    public void GameLoaded(GameLoadedInfo info) { }

    public void MainMenuLoaded() => nest.MainMenuLoaded();

    public void GameplayStarted() => nest.GameplayStarted();

    public void MenuOpened(string menuName) => nest.MenuOpened(menuName);

    public void MenuClosed(string menuName, Dictionary<string, object> extraData) => nest.MenuClosed(menuName, extraData);

    public void TutorialStepStarted(int stepId) => nest.TutorialStepStarted(stepId);

    public void TutorialStepCompleted(int stepId) => nest.TutorialStepCompleted();

    public void TutorialStepFailed(int stepId) => nest.TutorialStepFailed();

    public void MissionStarted(MissionStartedInfo info) => nest.MissionStarted(info.missionId, info.extraParams);

    public void MissionFailed(MissionFailedInfo info) => nest.MissionFailed(info.missionId, info.extraParams);

    public void MissionCompleted(MissionCompletedInfo info) => nest.MissionCompleted(info.missionId, null, info.extraParams);

    public void LevelStarted(LevelStartedInfo info)
    {
        var extra = new Dictionary<string, object> { ["loadout"] = info.loadout, ["wallet"] = info.wallet };
        info.context.AddTo(extra);
        nest.LevelStarted(info.level, With(extra, info.extraParams));
    }

    public void LevelCompleted(LevelCompletedInfo info) =>
        nest.LevelCompleted(With(Describe(info.endRun, info.skills, info.loadout, info.wallet), info.extraParams));

    public void LevelFailed(LevelFailedInfo info) => nest.LevelFailed(info.endRun.loss_reason, info.percentage,
        With(Describe(info.endRun, info.skills, info.loadout, info.wallet), info.extraParams));

    public void GameEnded() => nest.GameEnded();

    public void ItemObtained(ItemObtainedInfo info) => nest.ItemObtained(
        info.item_id, info.item_level, ReasonOf(info.resourceInfo.from), null,
        Describe(info.item_type, info.resourceInfo.sourceId, info.loadout));

    public void ItemUpgraded(ItemUpgradedInfo info) => nest.ItemUpgraded(
        info.item_id, info.item_level, ReasonOf(info.reason), null, Describe(info.item_type, info.reference, info.loadout));

    public void ItemConsumed(ItemConsumedInfo info) => nest.ItemConsumed(info.id, info.level, ReasonOf(info.sink), null);

    public void GachaRoll(GachaRollInfo info) => nest.CustomEvent("gacha_roll", new()
    {
        ["level_id"] = info.level_id,
        ["quantity"] = info.quantity,
        ["type"] = info.type,
        ["source"] = info.source,
        ["payment"] = info.payment,
        ["cost"] = info.cost,
        ["rewards"] = info.rewards,
        ["pity_point"] = info.pity_points,
    });

    public void SeedPackOpened(SeedPackOpenedInfo info) => nest.CustomEvent("seedpack_opened", new()
    {
        ["level_id"] = info.level,
        ["rarity"] = $"{info.rarity}",
        ["source"] = info.resourceInfo.sourceId,
        ["rewards"] = info.rewards,
        ["payment"] = info.payment,
        ["cost"] = info.cost,
    });

    public void ResourceFlow(ResourceFlowInfo info)
    {
        var (from, sink, sourceId, reference) = info.resourceInfo;
        if (info.resourceInfo.IsUndefined)
            return;

        var (type, itemType, reason) = info.resourceInfo.IsSource
            ? (ResourceFlowType.Source, $"{from}", ReasonOf(from))
            : (ResourceFlowType.Sink, $"{sink}", ReasonOf(sink));
        var extra = string.IsNullOrEmpty(reference) ? null : new Dictionary<string, object> { ["reference"] = reference };
        nest.ResourceFlowEvent(type, info.resource, Math.Abs(info.amount), info.total, itemType, sourceId, reason, null, extra);
    }

    public void RewardedAdSuggested(string ad) => nest.RewardedAdSuggested(ad);

    public void IAPSuggested(IAPSuggestedInfo info) => nest.IAPSuggested(info.from, info.product);

    public void RetentionDX(RetentionDXInfo info) => SendMilestone(RetentionDays, info.daysAfterInstall, "Retention_D");

    public void RVWatchedX(RVWatchedXInfo info) => SendMilestone(RewardedAds, info.watchedCount, "RV_watched_");

    public void ISWatchedX(ISWatchedXInfo info) => SendMilestone(Interstitials, info.watchedCount, "IS_watched_");

    public void SessionTimeX(SessionTimeXInfo info) => SendMilestone(SessionMinutes, info.minutes, "Session_time_");

    public void LevelAchievedX(LevelAchievedXInfo info) => SendMilestone(Levels, info.level, "Level_achieved_");

    public void LogEvent(string eventName, List<AnalyticsParam> analyticsParams)
    {
        var values = new Dictionary<string, object>();
        foreach (var (key, value) in analyticsParams)
            values[key] = value;
        nest.CustomEvent(eventName, values);
    }

    public void LogPurchase(PurchaseInfo purchase) { }

    public void LogAdRewarded(string adLocation, string adID, string adProvider) { }

    public void LogAdInterstitial(string adLocation, string adID, string adProvider) { }

    private static IEnumerable<int> Tens(int first, int last) => Enumerable.Range(first / 10, (last - first) / 10 + 1).Select(ten => ten * 10);

    private static Dictionary<string, object> Describe(
        EndRunInfo endRun, Dictionary<string, SkillInfo> skills, LoadoutInfo loadout, WalletInfo wallet) =>
        With(endRun.ToDictionary(), new() { ["skills"] = skills, ["loadout"] = loadout, ["wallet"] = wallet });

    private static Dictionary<string, object> Describe(ResourceItemType type, string reference, LoadoutInfo loadout) =>
        new() { ["item_type"] = $"{type}", ["reference"] = reference, ["loadout"] = loadout };

    private static Dictionary<string, object> With(Dictionary<string, object> values, Dictionary<string, object> more)
    {
        foreach (var (name, value) in more ?? [])
            values[name] = value;
        return values;
    }

    // The publisher knows a few of our reasons, by the same names.
    private static FlowReason ReasonOf<T>(T reason) where T : struct, Enum =>
        Enum.TryParse($"{reason}", out FlowReason known) ? known : FlowReason.Other;

    private void SendMilestone(HashSet<int> milestones, int value, string name)
    {
        if (milestones.Contains(value))
            nest.TrackAttributionEvent($"{name}{value}");
    }
}
