namespace TobHelper;

/// <summary>
/// Where the whole game reports what happens. Each report goes to every service that listens, in their order;
/// reports on levels and items also say what the player had at that moment.
/// </summary>
public sealed class Analytics(IEnumerable<IAnalyticsAdapter> adapters, AnalyticsCollectors collectors)
{
    private readonly IAnalyticsAdapter[] _adapters = [.. adapters];
    private bool _isGameLoadedSent;

    /// <summary>Reports once how long each step of the start took.</summary>
    public void GameLoaded()
    {
        if (_isGameLoadedSent)
            return;

        var info = new GameLoadedInfo(MeasureStart());
        Report(adapter => adapter.GameLoaded(info));
        _isGameLoadedSent = true;
    }

    public void MainMenuLoaded() => Report(adapter => adapter.MainMenuLoaded());

    public void GameplayStarted() => Report(adapter => adapter.GameplayStarted());

    public void MenuOpened(string menuName) => Report(adapter => adapter.MenuOpened(menuName));

    public void MenuClosed(string menuName, Dictionary<string, object> extraData = null) =>
        Report(adapter => adapter.MenuClosed(menuName, extraData));

    public void TutorialStepStarted(int stepId) => Report(adapter => adapter.TutorialStepStarted(stepId));

    public void TutorialStepCompleted(int stepId) => Report(adapter => adapter.TutorialStepCompleted(stepId));

    public void TutorialStepFailed(int stepId) => Report(adapter => adapter.TutorialStepFailed(stepId));

    public void MissionStarted(MissionStartedInfo info) => Report(adapter => adapter.MissionStarted(info));

    public void MissionFailed(MissionFailedInfo info) => Report(adapter => adapter.MissionFailed(info));

    public void MissionCompleted(MissionCompletedInfo info) => Report(adapter => adapter.MissionCompleted(info));

    public void LevelStarted(LevelStartedInfo info)
    {
        info = info with { loadout = collectors.Loadout.GetInfo(), wallet = collectors.Wallet.GetWallet() };
        Report(adapter => adapter.LevelStarted(info));
    }

    public void LevelCompleted(LevelCompletedInfo info)
    {
        info = info with { loadout = collectors.Loadout.GetInfo(), wallet = collectors.Wallet.GetWallet() };
        Report(adapter => adapter.LevelCompleted(info));
    }

    public void LevelFailed(LevelFailedInfo info)
    {
        info = info with { loadout = collectors.Loadout.GetInfo(), wallet = collectors.Wallet.GetWallet() };
        Report(adapter => adapter.LevelFailed(info));
    }

    public void GameEnded() => Report(adapter => adapter.GameEnded());

    public void ItemObtained(ItemObtainedInfo info)
    {
        info.loadout = collectors.Loadout.GetInfo();
        Report(adapter => adapter.ItemObtained(info));
    }

    public void ItemUpgraded(ItemUpgradedInfo info)
    {
        info.loadout = collectors.Loadout.GetInfo();
        Report(adapter => adapter.ItemUpgraded(info));
    }

    public void ItemConsumed(ItemConsumedInfo info) => Report(adapter => adapter.ItemConsumed(info));

    public void GachaRoll(GachaRollInfo info) => Report(adapter => adapter.GachaRoll(info));

    public void SeedPackOpened(SeedPackOpenedInfo info) => Report(adapter => adapter.SeedPackOpened(info));

    public void ResourceFlow(ResourceFlowInfo info) => Report(adapter => adapter.ResourceFlow(info));

    /// <param name="ad">The placement whose button came into sight.</param>
    public void RewardedAdSuggested(string ad) => Report(adapter => adapter.RewardedAdSuggested(ad));

    public void IAPSuggested(IAPSuggestedInfo info) => Report(adapter => adapter.IAPSuggested(info));

    public void RetentionDX(RetentionDXInfo info) => Report(adapter => adapter.RetentionDX(info));

    public void RVWatchedX(RVWatchedXInfo info) => Report(adapter => adapter.RVWatchedX(info));

    public void ISWatchedX(ISWatchedXInfo info) => Report(adapter => adapter.ISWatchedX(info));

    public void SessionTimeX(SessionTimeXInfo info) => Report(adapter => adapter.SessionTimeX(info));

    public void LevelAchievedX(LevelAchievedXInfo info) => Report(adapter => adapter.LevelAchievedX(info));

    /// <summary>For everything that has no report of its own. Each key may appear once.</summary>
    public void LogEvent(string eventName, params List<AnalyticsParam> analyticsParams) =>
        Report(adapter => adapter.LogEvent(eventName, analyticsParams));

    public void LogPurchase(PurchaseInfo purchase) => Report(adapter => adapter.LogPurchase(purchase));

    public void LogAdRewarded(string adLocation, string adID, string adProvider) =>
        Report(adapter => adapter.LogAdRewarded(adLocation, adID, adProvider));

    public void LogAdInterstitial(string adLocation, string adID, string adProvider) =>
        Report(adapter => adapter.LogAdInterstitial(adLocation, adID, adProvider));

    /// <summary>Names and adds up what was given, for the reports that list rewards.</summary>
    public Dictionary<string, int> GetRewardList(IEnumerable<RewardData> rewards)
    {
        var list = new Dictionary<string, int>();
        foreach (var reward in rewards)
        {
            var amount = reward.type == RewardType.SpeedUp ? reward.GetDuration() : reward.GetAmount();
            if (KeyOf(reward) is { Length: > 0 } key)
                list[key] = list.GetValueOrDefault(key) + amount;
        }

        return list;
    }

    private static string KeyOf(RewardData reward) => reward.type switch
    {
        RewardType.NoAds or RewardType.InfiniteSkipIts => $"{reward.type}",
        RewardType.Currency => $"{reward.currency.currency.type}",
        RewardType.Cards when reward.cards.cardType == PlaceableType.Plant => $"{reward.cards.soldierType}",
        RewardType.Cards when reward.cards.cardType == PlaceableType.Sprinkler => $"{reward.cards.sprinklerType}",
        RewardType.SpeedUp => "SpeedUpMinutes",
        RewardType.Energy => $"Energy{reward.energy.type}_{reward.energy.statType}",
        RewardType.Artifact => reward.artifact.definition is { } artifact ? $"Artifact_{artifact.id}" : "Artifact",
        RewardType.Dice => $"Dice_{reward.dice.type}",
        _ => reward.GenerateAnalyticsKey(),
    };

    private void Report(Action<IAnalyticsAdapter> report)
    {
        foreach (var adapter in _adapters)
            report(adapter);
    }

    private Dictionary<string, float> MeasureStart()
    {
        var context = IntegrationContext.Instance;
        var durations = context.integrations.ToDictionary(step => step.GetType().Name, step => step.Duration);
        durations["SceneLoad"] = (float)context.Watch.Elapsed.TotalSeconds - durations.Values.Sum();
        return durations;
    }
}
