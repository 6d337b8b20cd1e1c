namespace TobHelper;

public sealed class ShopBundleOffersSectionStorage
{
    /// <summary>Of the bundles that the player has come across.</summary>
    public List<ShopBundleOfferSaveData> saves = [];

    public ShopBundleOfferSaveData GetSaveData(InAppPurchaseProductType product)
    {
        var save = saves.Find(save => save.product == product);
        if (save == null)
            saves.Add(save = new() { product = product });
        return save;
    }
}

public sealed class ShopBundleOfferSaveData : LimitedOfferStorage
{
    public InAppPurchaseProductType product;
}

partial class ShopStorage
{
    public ShopBundleOffersSectionStorage bundleOffers = new();
}
