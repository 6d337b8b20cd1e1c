namespace TobHelper;

// The data of each report. The names are sent as they are written here, so neither they nor their case may change.

/// <param name="durations">Seconds by the name of each step.</param>
public record struct GameLoadedInfo(Dictionary<string, float> durations);

public record struct MissionStartedInfo(string missionId, Dictionary<string, object> extraParams = null);

public record struct MissionFailedInfo(string missionId, Dictionary<string, object> extraParams = null);

public record struct MissionCompletedInfo(string missionId, Dictionary<string, object> extraParams = null);

/// <remarks>Here and below, <see cref="Analytics"/> fills in loadout and wallet.</remarks>
public record struct LevelStartedInfo(
    int level, LoadoutInfo loadout, WalletInfo wallet, ProgressionContextInfo context, Dictionary<string, object> extraParams);

public record struct LevelCompletedInfo(
    int level, EndRunInfo endRun, Dictionary<string, SkillInfo> skills,
    LoadoutInfo loadout, WalletInfo wallet, Dictionary<string, object> extraParams);

/// <param name="percentage">How far the player came, from 0 to 1.</param>
public record struct LevelFailedInfo(
    int level, float percentage, EndRunInfo endRun, Dictionary<string, SkillInfo> skills,
    LoadoutInfo loadout, WalletInfo wallet, Dictionary<string, object> extraParams);

public record struct ItemObtainedInfo(
    string item_id, int item_level, ResourceItemType item_type, ResourceInfo resourceInfo, LoadoutInfo loadout = default);

public record struct ItemUpgradedInfo(
    string item_id, int item_level, ResourceItemType item_type, ResourceSink reason, string reference,
    LoadoutInfo loadout = default);

public record struct ItemConsumedInfo(string id, int level, ResourceSink sink);

/// <param name="rewards">Amounts by the keys of <see cref="Analytics.GetRewardList"/>.</param>
public record struct GachaRollInfo(
    int level_id, Dictionary<string, int> quantity, string type, string source, string payment, int cost,
    Dictionary<string, int> rewards, int pity_points);

/// <inheritdoc cref="GachaRollInfo"/>
public record struct SeedPackOpenedInfo(
    int level, Rarity rarity, Dictionary<string, int> rewards, ResourceInfo resourceInfo, string payment, int cost);

/// <param name="amount">The change.</param>
/// <param name="total">The balance after it.</param>
public record struct ResourceFlowInfo(string resource, int amount, int total, ResourceInfo resourceInfo);

/// <param name="from">Where the offer was seen.</param>
public record struct IAPSuggestedInfo(string product, string from);

public record struct RetentionDXInfo(int daysAfterInstall);

public record struct RVWatchedXInfo(int watchedCount);

public record struct ISWatchedXInfo(int watchedCount);

public record struct SessionTimeXInfo(int minutes);

public record struct LevelAchievedXInfo(int level);

/// <summary>A completed purchase in the store.</summary>
public record struct PurchaseInfo(string store, string currency, decimal price, string productId, string category);

public record struct AnalyticsParam(string key, object value);

public enum ResourceItemType
{
    Undefined = 0,
    Unit = 1,
    Sprinkler = 2,
    Artifact = 3,
    Consumable = 4,
}
