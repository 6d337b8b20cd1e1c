using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Pelico.Configuration;
using PelicoGames.PelicoNest;
using static Pelico.Configuration.PelicoRarity;

namespace TobHelper;

/// <summary>
/// Every single value that the publisher's dashboard knows for this game, with what it begins with there. The game itself goes by the
/// sections of the configuration.
/// </summary>
public static class DVR
{
    public static Observable<bool> AdPoliciesEnable => Bool(true);
    public static Observable<bool> BannerEnable => Bool(false);
    public static Observable<bool> DisableInterstitialAfterIap => Bool(false);
    public static Observable<bool> GameSpeedRvEnabled => Bool(true);
    public static Observable<bool> HammerRvEnabled => Bool(true);
    public static Observable<bool> IapRewardPacksScalingEnabled => Bool(false);
    public static Observable<bool> InterstitialDuringLevelEnable => Bool(false);
    public static Observable<bool> InterstitialEnable => Bool(true);
    public static Observable<bool> InterstitialShowAfterWinOnly => Bool(false);
    public static Observable<bool> InterstitialTriggerBeforeLevelEnable => Bool(false);
    public static Observable<bool> LevelRewardPacksScalingEnabled => Bool(false);
    public static Observable<bool> LuckyDefenseModeEnabled => Bool(true);
    public static Observable<bool> RatingPopupEnabled => Bool(true);
    public static Observable<bool> RerollCoinRvEnabled => Bool(true);
    public static Observable<bool> ReviveCurrencyOptionEnabled => Bool(true);
    public static Observable<bool> ShovelRvEnabled => Bool(true);
    public static Observable<bool> StoreSelectionItemRvEnabled => Bool(true);

    public static Observable<int> EaseMechDelay => Int(0);
    public static Observable<int> EconomyGroup => Int(1);
    public static Observable<int> HammerCost => Int(20);
    public static Observable<int> IapRewardPacksScalingCapLevel => Int(0);
    public static Observable<int> IapRewardPacksScalingInterval => Int(5);
    public static Observable<int> IapRewardPacksScalingStartLevel => Int(30);
    public static Observable<int> InterstitialDuringLevelStartAfterXRoguelikeChoice => Int(2);
    public static Observable<int> InterstitialFirstShownLevel => Int(8);
    public static Observable<int> InterstitialPreloadBootDelay => Int(0);
    public static Observable<int> InterstitialPreloadOnboardingBootDelay => Int(0);
    public static Observable<int> InterstitialShowBootDelay => Int(0);
    public static Observable<int> InterstitialShowDelayAfterRv => Int(90);
    public static Observable<int> InterstitialShowFinishLevels => Int(0);
    public static Observable<int> InterstitialShowFrequencyLevels => Int(0);
    public static Observable<int> InterstitialShowFrequencySeconds => Int(500);
    public static Observable<int> InterstitialShowLevelsAfterRv => Int(0);
    public static Observable<int> InterstitialShowOnboardingBootDelay => Int(1000);
    public static Observable<int> InterstitialShowOnboardingFinishLevels => Int(0);
    public static Observable<int> LevelRewardPacksScalingCapLevel => Int(0);
    public static Observable<int> LevelRewardPacksScalingInterval => Int(5);
    public static Observable<int> LevelRewardPacksScalingStartLevel => Int(30);
    public static Observable<int> NoAdsPopupCd => Int(5);
    public static Observable<int> NoAdsPopupFirstShownAfterIsX => Int(5);
    public static Observable<int> RatingPopupFirstLevelAppearance => Int(5);
    public static Observable<int> RvPreloadOnboardingBootDelay => Int(60);
    public static Observable<int> RvShowImprLimit => Int(0);
    public static Observable<int> RvShowImprLimitTimeCooldown => Int(0);
    public static Observable<int> ShovelCost => Int(20);

    public static Observable<double> DefaultGameplaySpeed => Double(1);
    public static Observable<double> DefaultGameplaySpeedMultiplier => Double(1.5);
    public static Observable<double> IapRewardPacksCardMultiplier => Double(0.1);
    public static Observable<double> IapRewardPacksSeedMultiplier => Double(1);
    public static Observable<double> IapRewardPacksToolMultiplier => Double(1);
    public static Observable<double> LevelRewardPacksCardMultiplier => Double(0.1);
    public static Observable<double> LevelRewardPacksSeedMultiplier => Double(1);
    public static Observable<double> LevelRewardPacksToolMultiplier => Double(1);

    // Texts are JSON, as the dashboard shows it.
    public static Observable<string> AppharbrSdk => Text(new
    {
        Enabled = false,
        AndroidApiKey = "",
        IosApiKey = "",
        IsDebug = false,
        MonitorRewardedAds = false,
        MonitorInterstitialAds = false,
        MonitorBannerAds = false,
    });

    public static Observable<string> LuckyDefenseConfig => Text(new { unlockLevel = 30, energyCost = 5, difficultyMultiplier = 1 });
    public static Observable<string> SeedShowdownConfig => EventMode(unlockLevel: 25);
    public static Observable<string> SprinklerScrambleConfig => EventMode(unlockLevel: 35);

    public static Observable<string> PvpConfig => Text(new
    {
        unlockLevel = 15,
        energyCost = 5,
        difficultyMultiplier = 1,
        leagues = new[]
        {
            League("Bronze", 2, -1, 10, 100, 3, 6, "Common", 10),
            League("Silver", 2, -2, 30, 200, 9, 18, "Uncommon", 20),
            League("Gold", 3, -3, 60, 500, 18, 36, "Rare", 40),
            League("Diamond", 3, -3, 250, 1000, 75, 150, "Epic", 80),
        },
        dailyWin = new[] { Gems(20), Pack("T0", "Common"), Pack("T0", "Uncommon"), Pack("T0", "Rare") },
    });

    public static Observable<string> UpgradeCostsSoldierCommon => HeroCosts(Common, 1);
    public static Observable<string> UpgradeCostsSoldierUncommon => HeroCosts(Uncommon, 2);
    public static Observable<string> UpgradeCostsSoldierRare => HeroCosts(Rare, 4);
    public static Observable<string> UpgradeCostsSoldierEpic => HeroCosts(Epic, 12);
    public static Observable<string> UpgradeCostsSoldierLegendary => HeroCosts(Legendary, 24, 2, 4, 8, 16);
    public static Observable<string> UpgradeCostsSoldierMythical => HeroCosts(Mythical, 48, 2, 4, 8, 16);
    public static Observable<string> UpgradeCostsSprinklerCommon => SprinklerCosts(Common, 1, 1, 2, 3, 5, 7, 10, 14, 19, 25);
    public static Observable<string> UpgradeCostsSprinklerUncommon => SprinklerCosts(Uncommon, 2, 2, 3, 5, 8, 11, 16, 22, 30, 40);
    public static Observable<string> UpgradeCostsSprinklerRare => SprinklerCosts(Rare, 4, 3, 5, 7, 11, 15, 21, 29, 40, 53);
    public static Observable<string> UpgradeCostsSprinklerEpic => SprinklerCosts(Epic, 12, 4, 6, 8, 14, 18, 24, 32, 44, 54);
    public static Observable<string> UpgradeCostsSprinklerLegendary => SprinklerCosts(Legendary, 21, 5, 10, 15, 21, 27, 33, 40, 48, 56);
    public static Observable<string> UpgradeCostsSprinklerMythical => SprinklerCosts(Mythical, 24, 6, 12, 18, 24, 30, 36, 42, 48, 56);

    public static Observable<string> WaterfallInterstitial => Text(Waterfall("interstitial"));
    public static Observable<string> WaterfallRewarded => Text(Waterfall("rewarded"));
    public static Observable<string> WaterfallBanner
    {
        get
        {
            var waterfall = Waterfall("banner");
            waterfall["DefaultBannerStyle"] = JObject.FromObject(new { Position = "Bottom", BackgroundColor = "#00000000" });
            return Text(waterfall);
        }
    }

    private static DvrDatabase Database => RemoteConfigService.Instance.Variables;

    private static Observable<bool> Bool(bool first, [CallerMemberName] string name = null) =>
        Database.Booleans.GetOrCreate(KeyOf(name), first);

    private static Observable<int> Int(int first, [CallerMemberName] string name = null) => Database.Ints.GetOrCreate(KeyOf(name), first);

    private static Observable<double> Double(double first, [CallerMemberName] string name = null) =>
        Database.Doubles.GetOrCreate(KeyOf(name), first);

    private static Observable<string> Text(object first, [CallerMemberName] string name = null) =>
        Database.Strings.GetOrCreate(KeyOf(name), $"{JToken.FromObject(first)}");

    // "HammerCost" has the key "HAMMER_COST".
    private static string KeyOf(string name) => AnalyticsEvent.ToUnderscoreCase(name).ToUpperInvariant();

    private static Observable<string> EventMode(int unlockLevel, [CallerMemberName] string name = null) => Text(new
    {
        unlockLevel,
        energyCost = 5,
        difficultyMultiplier = 1,
        firstWinRewardMultiplier = 1,
        blitzRewardMultiplier = 1,
        blitzCap = 3,
    }, name);

    private static object League(
        string league, int pointsAtWin, int pointsAtLose, int promotionThreshold, int seeds,
        int firstStep, int secondStep, string pack, int gems) => new
    {
        league,
        pointsAtWin,
        pointsAtLose,
        promotionThreshold,
        winReward = new { type = "Currency", amount = seeds, value = "SeedToken" },
        leagueRewards = new[]
        {
            new { threshold = firstStep, reward = Gems(gems) },
            new { threshold = secondStep, reward = Pack("T1", pack) },
        },
        promotionReward = Gems(2 * gems),
    };

    private static object Gems(int amount) => new { type = "Currency", amount, value = "Gem" };

    private static object Pack(string tier, string rarity) => new { type = "Chest", amount = 0, value = $"{tier}_Pack_{rarity}_Set" };

    // Only the first levels differ between rarities.
    private static Observable<string> HeroCosts(PelicoRarity rarity, int factor, params int[] firstCards)
    {
        int[] seeds = [25, 50, 100, 250, 500, 1000, 2000, 3000, 4000, 5000, 6000, 6500, 7000, 7500, 8000, 8500, 9000, 9500, 10000];
        int[] cards = [3, 6, 9, 18, 24, 36, 54, 63, 72, 81, 90, 96, 102, 108, 114, 120, 126, 132, 138];
        return Costs("SOLDIER", rarity, PelicoCurrencyType.SeedToken, factor, seeds, [.. firstCards, .. cards.Skip(firstCards.Length)]);
    }

    private static Observable<string> SprinklerCosts(PelicoRarity rarity, int factor, params int[] cards) =>
        Costs("SPRINKLER", rarity, PelicoCurrencyType.Tool, factor, [5, 10, 20, 50, 100, 200, 500, 900, 1400], cards);

    private static Observable<string> Costs(
        string kind, PelicoRarity rarity, PelicoCurrencyType type, int factor, int[] amounts, int[] cards) =>
        Text(new
        {
            rarity,
            upgradeCosts = amounts.Zip(cards, (amount, cardCost) => (amount, cardCost)).Select((step, i) => new
            {
                level = i + 1,
                currencyCost = new { type, amount = step.amount * factor },
                step.cardCost,
            }),
        }, $"UPGRADE_COSTS_{kind}_{rarity}");

    private static JObject Waterfall(string adUnitId) => JObject.FromObject(new
    {
        MaxWaterfallAttempts = 3,
        ExtraLoadAttempts = 2,
        ExtraLoadDelay = new { InitialValue = 500, GrowthRate = 0.5 },
        Ads = new[] { new { AdUnitId = adUnitId, IsHighValue = false } },
    });
}
