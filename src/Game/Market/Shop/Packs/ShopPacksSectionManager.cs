using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells seed packs: for gems, for ads or for both, and a few are free now and then.</summary>
public sealed class ShopPacksSectionManager(
    ShopPacksSectionSettings settings, IStorage storage, Cashier cashier, RewardManager rewardManager, ChapterManager chapterManager,
    SignalBus signalBus, Clock clock)
{
    public IReadOnlyList<ShopPackSettings> Packs => settings.Packs;

    /// <summary>The pack as the player would get it now.</summary>
    public ChestSettingsSet GetPack(ShopPackSettings pack) => pack.GetPack(chapterManager.EndlessWorldIndex);

    public bool IsUnlocked(ShopPackSettings pack) => chapterManager.EndlessWorldIndex >= pack.unlockWorldTier;

    // For nothing

    /// <summary>Whether there will be another free one, now or later.</summary>
    public bool HasFree(ShopPackSettings pack) => pack.freeRewardCount < 0 || SaveOf(pack).freeRewardClaimCount < pack.freeRewardCount;

    /// <summary>Until the next free one; less than 0 if it waits.</summary>
    public float GetSecondsToFree(ShopPackSettings pack) =>
        SecondsUntil(SaveOf(pack).lastFreeRewardClaimTime.AddMinutes(settings.FreeRewardIntervalInMinutes));

    public bool CanClaimFree(ShopPackSettings pack) => IsUnlocked(pack) && HasFree(pack) && GetSecondsToFree(pack) <= 0;

    /// <summary>Seconds from a free one to the next.</summary>
    public float SecondsPerFree => 60 * settings.FreeRewardIntervalInMinutes;

    // For an ad

    /// <summary>How many the player can still have for ads today.</summary>
    public int CountAdsLeft(ShopPackSettings pack) => CountLeft(pack.rewardedDailyPurchaseLimit, SaveOf(pack).rewardedDailyPurchaseCount);

    /// <summary>Until the next one; less than 0 if it waits.</summary>
    public float GetSecondsToAd(ShopPackSettings pack)
    {
        var rest = SecondsUntil(SaveOf(pack).lastRewardedAdPurchaseTime.AddMinutes(settings.RewardedButtonUsageIntervalInMinutes));
        return CountAdsLeft(pack) > 0 ? rest : Math.Max(rest, DateTimeUtilities.GetRemainingTimeToEndOfDay());
    }

    /// <summary>Why the player can't have the pack for an ad now; null if he can.</summary>
    public string WhyNoAd(ShopPackSettings pack) =>
        CountAdsLeft(pack) == 0 ? LocalizationService.Get(daily_purchase_limit)
        : GetSecondsToAd(pack) is > 0 and var rest ? LocalizationService.Get(next_purchase_in, RichTextExtension.GetRemainingTimeString(rest))
        : null;

    /// <summary>Whether it can be had for an ad and the player hasn't noticed yet.</summary>
    public bool ShouldNotifyRewardedAd(ShopPackSettings pack) => pack.isForAds && IsUnlocked(pack) && GetSecondsToAd(pack) <= 0
        && SaveOf(pack).lastRewardedAdSeenTime <= SaveOf(pack).lastRewardedAdPurchaseTime;

    public void MarkRewardedAdSeen(ShopPackSettings pack)
    {
        SaveOf(pack).lastRewardedAdSeenTime = clock.UtcNow;
        storage.SaveSoon();
    }

    /// <summary>The player has watched the ad.</summary>
    public void ClaimForAd(ShopPackSettings pack)
    {
        SaveOf(pack).lastRewardedAdPurchaseTime = clock.UtcNow;
        SaveOf(pack).rewardedDailyPurchaseCount++;
        Give(pack);
    }

    // For its price

    /// <summary>How many the player can still buy today.</summary>
    public int CountSalesLeft(ShopPackSettings pack) =>
        pack.isForSale ? CountLeft(pack.currencyDailyPurchaseLimit, SaveOf(pack).currencyDailyPurchaseCount) : 0;

    /// <summary>Gives the pack if it is free now, sells it otherwise, or tells the player why not.</summary>
    public void TryPurchasePack(ShopPackSettings pack)
    {
        if (CanClaimFree(pack))
        {
            SaveOf(pack).lastFreeRewardClaimTime = clock.UtcNow;
            SaveOf(pack).freeRewardClaimCount++;
            Give(pack);
        }
        else if (!IsUnlocked(pack))
            Toast.Show(LocalizationService.Get(unlocks_world_with_number, pack.unlockWorldTier));
        else if (CountSalesLeft(pack) == 0)
            Toast.Show(LocalizationService.Get(daily_purchase_limit));
        else
        {
            cashier.Sell(RewardData.Of(GetPack(pack), 1), pack.cost, ResourceInfo.Sink(ResourceSink.Shop, $"{pack.type}"), () =>
            {
                SaveOf(pack).currencyDailyPurchaseCount++;
                Give(pack);
            });
        }
    }

    private void Give(ShopPackSettings pack)
    {
        rewardManager.ClaimWithPopup(RewardData.Of(GetPack(pack), 1), ResourceInfo.Source(ResourceFrom.Shop, $"{pack.type}"));
        signalBus.Fire(new ShopPackClaimedSignal());
    }

    private static int CountLeft(int limit, int count) => limit == 0 ? int.MaxValue : Math.Max(0, limit - count);

    private ShopPackSaveData SaveOf(ShopPackSettings pack)
    {
        var save = storage.Data.shop.shopPacksSectionStorage.GetShopPackSaveData(pack.type);
        if (clock.BeginsDay(ref save.lastPurchaseLocalDay))
            save.rewardedDailyPurchaseCount = save.currencyDailyPurchaseCount = 0;
        return save;
    }

    private float SecondsUntil(DateTime time) => (float)(time - clock.UtcNow).TotalSeconds;
}

/// <summary>The player got a pack from the shop.</summary>
public readonly record struct ShopPackClaimedSignal;
