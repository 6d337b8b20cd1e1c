using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Sells the packages of the shop. Some are free once a day, some cost an ad from time to time, the others have a price and bring
/// more with the first purchase.
/// </summary>
public sealed class ShopPackageManager(
    IStorage storage, RewardManager rewardManager, Cashier cashier, PurchaseService store, Advertisement advertisement,
    SoldierManager soldierManager, Clock clock)
{
    /// <summary>Whether it can be sold to this player: somebody takes the goods, and he can use more of them.</summary>
    public bool IsOffered(ShopPackage package) => package.Rewards.TrueForAll(rewardManager.CanUse);

    /// <summary>Free on every day of the week but that of the last gift.</summary>
    public bool HasFree(ShopPackage package)
    {
        var (last, today) = (SaveOf(package).lastFreePurchaseAt, clock.Today);
        return package.FreeAmount > 0 && IsOffered(package)
            && (last == default || last < today && last.DayOfWeek != today.DayOfWeek);
    }

    /// <summary>Until the next ad for it; 0 if it can be watched now.</summary>
    public float GetSecondsToAd(ShopPackage package)
    {
        var next = SaveOf(package).lastRewardedPurchaseAt.AddMinutes(package.AdMinutes);
        return MathF.Max(0, (float)(next - clock.UtcNow).TotalSeconds);
    }

    public bool HasFirstTimeBonus(ShopPackage package) =>
        package.Bonus.Count > 0 && SaveOf(package).purchaseCount == 0 && !storage.Data.shop.boughtSkipIts.Contains(package.Product);

    public int GetPurchasesLeft(ShopPackage package) => Math.Max(0, package.PurchaseLimit - SaveOf(package).purchaseCount);

    /// <summary>The rarity of which the player needs a hero first, or undefined if the package is open to him.</summary>
    public Rarity GetMissingHero(ShopPackage package)
    {
        var rarity = package.Rewards.Find(reward => reward.type == RewardType.UniversalCards).universalCards.rarity;
        return soldierManager.GetUnlockeds().Any(hero => soldierManager.GetInfo(hero).rarity == rarity) ? Rarity.Undefined : rarity;
    }

    /// <summary>What it gives now.</summary>
    public IReadOnlyList<RewardData> GetRewards(ShopPackage package) =>
        HasFree(package) ? [package.Rewards[0].ChangeAmount(_ => package.FreeAmount)]
        : HasFirstTimeBonus(package) ? [.. package.Rewards, .. package.Bonus]
        : package.Rewards;

    /// <summary>Gives it for what it costs now, or tells the player why not.</summary>
    /// <param name="source">Where in the game it is offered, for reports.</param>
    /// <param name="onTaken">Runs when it belongs to the player.</param>
    /// <param name="onReceived">Runs when he has also seen it.</param>
    public void Take(ShopPackage package, string source, Action onTaken, Action onReceived = null)
    {
        var rewards = GetRewards(package); // the gift of the next day may come during an ad
        if (GetMissingHero(package) != Rarity.Undefined)
            Toast.Show(LocalizationService.Get(no_hero_of_this_rarity));
        else if (package.PurchaseLimit > 0 && GetPurchasesLeft(package) == 0)
            Toast.Show(LocalizationService.Get(item_already_purchased));
        else if (HasFree(package))
            Give(save => save.lastFreePurchaseAt = clock.Today);
        else if (package.Product != InAppPurchaseProductType.None)
            store.Buy(package.Product, source, OnBought, TitleOf(package), rewards);
        else if (!package.IsForAd)
        {
            cashier.Sell(
                RewardManager.MergeRewards(rewards)[0], package.Cost, ResourceInfo.Sink(ResourceSink.Shop, package.Id),
                () => Give(save => save.purchaseCount++), () => Toast.Show(LocalizationService.Get(purchase_cancelled)));
        }
        else if (GetSecondsToAd(package) == 0)
            advertisement.ShowRewarded(package.Id, source, OnAdResolved);
        else
            Toast.Show(LocalizationService.Get(not_ready_yet));

        void OnBought(Result result)
        {
            if (result.IsSuccess)
                Give(save => save.purchaseCount++);
        }

        void OnAdResolved(bool isEarned, string message)
        {
            if (isEarned)
                Give(save => save.lastRewardedPurchaseAt = clock.UtcNow);
            else
                Toast.Show(message);
        }

        void Give(Action<ShopPackageSave> note)
        {
            rewardManager.ClaimWithPopup(rewards, ResourceInfo.Source(SourceOf(package), package.Id), onReceived, isPurchase: !package.IsForAd);
            note(SaveOf(package));
            onTaken?.Invoke();
        }
    }

    /// <summary>A picture of the goods, for large places.</summary>
    public Picture PictureOf(ShopPackage package) =>
        package.Icon == null ? rewardManager.GetLargeIcon(package.Rewards[0]) : Art.Get($"icons/{package.Icon}");

    private string TitleOf(ShopPackage package) =>
        package.TitleKey == undefined ? rewardManager.GetTitle(package.Rewards[0]) : LocalizationService.Get(package.TitleKey);

    private static ResourceFrom SourceOf(ShopPackage package) => package.Rewards[0] switch
    {
        { type: RewardType.Dice } => ResourceFrom.LuckyRoll,
        { type: RewardType.SpeedUp } => ResourceFrom.InAppPurchase,
        { type: RewardType.InfiniteSkipIts } or { currency.currency.type: CurrencyType.SkipIts } => ResourceFrom.SkipItsPackages,
        _ => ResourceFrom.Shop,
    };

    private ShopPackageSave SaveOf(ShopPackage package)
    {
        var packages = storage.Data.shop.packages;
        if (!packages.TryGetValue(package.Id, out var save))
            packages[package.Id] = save = new();
        return save;
    }
}
