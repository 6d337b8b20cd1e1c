namespace Sproutmere;

/// <summary>The seed packs that the shop sells.</summary>
public sealed record ShopPacksSectionSettings
{
    /// <summary>A pack that can be had for an ad rests after each.</summary>
    [AtLeast(0)] public int RewardedButtonUsageIntervalInMinutes { get; init; } = 120;

    /// <summary>The time from one free pack to the next.</summary>
    [AtLeast(1)] public int FreeRewardIntervalInMinutes { get; init; } = 1440;

    public IReadOnlyList<ShopPackSettings> Packs { get; init; } = [];

    public static ShopPacksSectionSettings Read() => Settings.Read<ShopPacksSectionSettings>("shop-packs");

    public static IEnumerable<ContentFault> FindFaults() =>
        from pack in Read().Packs
        where pack.type == ShopPackSectionProductType.Undefined || pack.GetPack(world: 1) == null
            || pack.isForSale != pack.cost.amount > 0 || pack is { purchaseTypes: ShopPackPurchaseType.None, freeRewardCount: 0 }
        select new ContentFault(
            "data/shop-packs.json", $"{pack.type}", "It needs a type, a price unless it is only for ads, and a rarity of which there are packs.");
}

public sealed record ShopPackSettings
{
    public ShopPackSectionProductType type { get; init; }
    public Rarity rarity { get; init; }

    /// <summary>The world from which on it is sold.</summary>
    public int unlockWorldTier { get; init; } = 1;

    /// <summary>How it can be had, beside the free ones.</summary>
    public ShopPackPurchaseType purchaseTypes { get; init; } = ShopPackPurchaseType.Currency;

    public bool isForSale => purchaseTypes.HasFlag(ShopPackPurchaseType.Currency);
    public bool isForAds => purchaseTypes.HasFlag(ShopPackPurchaseType.RewardedAd);

    public Currency cost { get; init; }

    /// <summary>For how many of them the player may pay on a day; 0 for no limit. The next is the same for ads.</summary>
    [AtLeast(0)] public int currencyDailyPurchaseLimit { get; init; }
    [AtLeast(0)] public int rewardedDailyPurchaseLimit { get; init; }

    /// <summary>The number of free packs in the whole game; below 0 for no limit.</summary>
    public int freeRewardCount { get; init; }

    /// <summary>Packs grow with the worlds. Those of the last worlds are equal.</summary>
    public ChestSettingsSet GetPack(int world) => (
        from tier in Enumerable.Range(0, world + 1)
        let pack = ChestSettingsSetRepository.OfTheGame.GetById($"T{tier}_Pack_{rarity}_Set")
        where pack != null
        select pack).LastOrDefault();
}

[Flags]
public enum ShopPackPurchaseType
{
    None = 0,
    RewardedAd = 1,
    Currency = 2,
}

/// <summary>The numbers are stored in saved games, the names in reports.</summary>
public enum ShopPackSectionProductType
{
    Undefined = 0,
    ShopPackSectionProduct1 = 1,
    ShopPackSectionProduct2 = 2,
    ShopPackSectionProduct3 = 3,
    ShopPackSectionProduct4 = 4,
    ShopPackSectionProduct5 = 5,
    ShopPackSectionProduct6 = 6,
}
