namespace TobHelper;

/// <summary>Sells skip-its. With the first of each package, there are gems on top.</summary>
public sealed class ShopSkipItsSectionManager(
    ShopSkipItsSectionSettings settings, IStorage storage, RewardManager rewardManager, PurchaseService store)
{
    public IReadOnlyList<ShopSkipItsSectionItemData> Packages => settings.Packages;

    private HashSet<InAppPurchaseProductType> Bought => storage.Data.shop.boughtSkipIts;

    public bool HasFirstTimeBonus(ShopSkipItsSectionItemData package) =>
        package.firstTimeGemReward > 0 && !Bought.Contains(package.product);

    public List<RewardData> GetRewards(ShopSkipItsSectionItemData package) => HasFirstTimeBonus(package)
        ? [package.reward, RewardData.Of(CurrencyType.Gem, package.firstTimeGemReward)]
        : [package.reward];

    public void Purchase(ShopSkipItsSectionItemData package, string source, Action<Result> onResult) => store.Buy(
        package.product, source, result =>
        {
            if (result.IsSuccess)
            {
                rewardManager.ClaimWithPopup(
                    GetRewards(package), ResourceInfo.Source(ResourceFrom.SkipItsPackages, $"{package.product}"), isPurchase: true);
                Bought.Add(package.product);
            }

            onResult?.Invoke(result);
        },
        LocalizationService.Get(package.titleKey), rewardManager.GetLargeIcon(package.reward));
}

partial class ShopStorage
{
    /// <summary>These bring no bonus any more.</summary>
    public HashSet<InAppPurchaseProductType> boughtSkipIts = [];
}
