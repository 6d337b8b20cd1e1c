namespace Sproutmere;

/// <summary>Another way to the shop, if the publisher wants one. It calls for attention while the reward of the day waits.</summary>
public sealed class ShopButton() : MenuButton("icons/shop", LocalizationKey.shop)
{
    private SDKSettings _sdkSettings;
    private ShopSettings _settings;
    private ChapterManager _chapterManager;
    private DailyRewardsManager _dailyRewards;
    private TabsNavigator _tabs;

    protected override bool IsOffered => _sdkSettings.Shop;
    protected override int UnlockLevel => _chapterManager.EndlessLevelIndex < _settings.StartLevel ? _settings.StartLevel : 0;
    protected override bool HasNews => _dailyRewards.IsRewardReady;

    public void Construct(
        SDKSettings sdkSettings, ShopSettings settings, ChapterManager chapterManager, DailyRewardsManager dailyRewards,
        TabsNavigator tabs = null) =>
        (_sdkSettings, _settings, _chapterManager, _dailyRewards, _tabs) = (sdkSettings, settings, chapterManager, dailyRewards, tabs);

    protected override void Open() => _tabs.ShowTabContent(TabContentType.Shop);
}
