namespace TobHelper;

public sealed class ShopPacksSectionStorage
{
    public List<ShopPackSaveData> packDataSaves = [];

    public ShopPackSaveData GetShopPackSaveData(ShopPackSectionProductType type)
    {
        if (packDataSaves.Find(save => save.type == type) is { } known)
            return known;

        packDataSaves.Add(new() { type = type });
        return packDataSaves[^1];
    }
}

/// <summary>How often the player got a pack. Times are UTC.</summary>
public sealed class ShopPackSaveData
{
    public ShopPackSectionProductType type;
    public DateTime lastRewardedAdPurchaseTime;
    public DateTime lastRewardedAdSeenTime;
    public DateTime lastFreeRewardClaimTime;
    public int freeRewardClaimCount; // in the whole game

    /// <summary>The local day for which the numbers below count.</summary>
    public DateOnly lastPurchaseLocalDay;
    public int rewardedDailyPurchaseCount;
    public int currencyDailyPurchaseCount;
}

partial class ShopStorage
{
    public ShopPacksSectionStorage shopPacksSectionStorage = new();
}
