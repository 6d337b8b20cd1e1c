using System.Globalization;
using Pelico.Sdk.Analytics;

namespace TobHelper;

/// <summary>
/// Sends the event service a short form of what happens: names with a value or with flat texts, the course of levels, ads and
/// purchases. Missions and milestones are not for it. The service is a log on this computer.
/// </summary>
public sealed class ByteBrewAnalyticsAdapter : IAnalyticsAdapter
{
    public const string Target = "ByteBrew";

    private readonly EventLog _log = EventLog.Current;

    public void GameLoaded(GameLoadedInfo info) =>
        LogEvent("game_loaded", [.. info.durations.Select(step => new AnalyticsParam(step.Key, step.Value))]);

    public void MainMenuLoaded() => Send("main_menu_loaded");

    public void GameplayStarted() => Send("gameplay_started");

    public void MenuOpened(string menuName) => Send("menu_opened", menuName);

    public void MenuClosed(string menuName, Dictionary<string, object> extraData) => Send("menu_closed", menuName);

    public void TutorialStepStarted(int stepId) => Send("tutorial_step_started", stepId);

    public void TutorialStepCompleted(int stepId) => Send("tutorial_step_completed", stepId);

    public void TutorialStepFailed(int stepId) => Send("tutorial_step_failed", stepId);

    public void MissionStarted(MissionStartedInfo info) { }

    public void MissionFailed(MissionFailedInfo info) { }

    public void MissionCompleted(MissionCompletedInfo info) { }

    public void LevelStarted(LevelStartedInfo info) => SendProgression("started", info.level);

    public void LevelCompleted(LevelCompletedInfo info) => SendProgression("completed", info.level);

    public void LevelFailed(LevelFailedInfo info) => SendProgression("failed", info.level);

    public void GameEnded() => Send("game_ended");

    public void ItemObtained(ItemObtainedInfo info) => LogEvent("item_obtained",
    [
        new("item_id", info.item_id),
        new("item_level", info.item_level),
        new("item_type", info.item_type),
        new("reason", info.resourceInfo.from),
        new("reference", info.resourceInfo.reference),
    ]);

    public void ItemUpgraded(ItemUpgradedInfo info) => LogEvent("item_upgraded",
    [
        new("item_id", info.item_id),
        new("item_level", info.item_level),
        new("item_type", info.item_type),
        new("reason", info.reason),
        new("reference", info.reference),
    ]);

    public void ItemConsumed(ItemConsumedInfo info) => LogEvent("item_consumed",
    [
        new("id", info.id),
        new("level", info.level),
        new("sink", info.sink),
    ]);

    public void GachaRoll(GachaRollInfo info) => LogEvent("gacha_roll",
    [
        new("level_id", info.level_id),
        new("type", info.type),
        new("source", info.source),
        new("payment", info.payment),
        new("cost", info.cost),
        new("pity_point", info.pity_points),
    ]);

    public void SeedPackOpened(SeedPackOpenedInfo info) => LogEvent("seedpack_opened",
    [
        new("level", info.level),
        new("rarity", info.rarity),
        new("source", info.resourceInfo.sourceId),
    ]);

    public void ResourceFlow(ResourceFlowInfo info)
    {
        var (name, side) = info.resourceInfo.IsSource
            ? ("resource_source", new AnalyticsParam("from", info.resourceInfo.from))
            : ("resource_sink", new AnalyticsParam("sink", info.resourceInfo.sink));
        if (!info.resourceInfo.IsUndefined)
            LogEvent(name, [new("resource", info.resource), new("amount", info.amount), new("total", info.total), side]);
    }

    public void RewardedAdSuggested(string ad) => Send("rewarded_ad_suggested", ad);

    public void IAPSuggested(IAPSuggestedInfo info) =>
        LogEvent("iap_suggested", [new("product", info.product), new("from", info.from)]);

    public void RetentionDX(RetentionDXInfo info) { }

    public void RVWatchedX(RVWatchedXInfo info) { }

    public void ISWatchedX(ISWatchedXInfo info) { }

    public void SessionTimeX(SessionTimeXInfo info) { }

    public void LevelAchievedX(LevelAchievedXInfo info) { }

    public void LogEvent(string eventName, List<AnalyticsParam> analyticsParams)
    {
        var texts = new Dictionary<string, string>();
        foreach (var (key, value) in analyticsParams)
            texts[key] = Text(value);
        Send(eventName, texts);
    }

    public void LogPurchase(PurchaseInfo purchase) => Send("in_app_purchase", purchase);

    public void LogAdRewarded(string adLocation, string adID, string adProvider) => SendAd("reward", adLocation, adID);

    public void LogAdInterstitial(string adLocation, string adID, string adProvider) => SendAd("interstitial", adLocation, adID);

    private void SendProgression(string kind, int level) =>
        Send("progression", new { kind, environment = "Level", stage = $"Level_{level}" });

    private void SendAd(string kind, string location, string id) => Send("ad", new { kind, location, id });

    private void Send(string name, object value = null) => _log.Write(Target, name, value);

    // The same in every language of the player.
    private static string Text(object value) => value == null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);
}
