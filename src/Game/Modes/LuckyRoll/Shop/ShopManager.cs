namespace Sproutmere.LuckyRoll;

/// <summary>Sells things for the tokens that lie on the board.</summary>
public sealed class ShopManager(
    LuckyRollSettings settings, RewardManager rewardManager, CurrencyManager currencies, Cashier cashier, IStorage storage)
{
    private const string SourceIdPrefix = "LuckyRollShop";

    private Dictionary<ShopItemType, int> Purchases => storage.Data.luckyRoll.luckyRollShopStorage.purchases;

    public bool HasPurchasableItem() => settings.Shop.Any(item => !IsSoldOut(item) && HasEnoughBoardToken(item));

    /// <summary>For the rest of the week.</summary>
    public int GetRemainingLimit(ShopItemData item) => Math.Max(0, item.WholeLimit - Purchases.GetValueOrDefault(item.type));

    public bool IsSoldOut(ShopItemData item) => GetRemainingLimit(item) == 0;

    public bool HasEnoughBoardToken(ShopItemData item) => currencies.Has(PriceOf(item));

    public static Currency PriceOf(ShopItemData item) => new(CurrencyType.BoardToken, item.cost);

    /// <summary>Whoever has too few tokens is told so.</summary>
    public void Purchase(ShopItemData item)
    {
        var id = $"{SourceIdPrefix}_{item.type}";
        if (IsSoldOut(item) || !cashier.TryPay(PriceOf(item), ResourceInfo.Sink(ResourceSink.Shop, id)))
            return;

        Purchases[item.type] = Purchases.GetValueOrDefault(item.type) + 1;
        rewardManager.ClaimWithPopup(item.reward, ResourceInfo.Source(ResourceFrom.Shop, id));
    }
}
