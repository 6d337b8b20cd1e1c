using Newtonsoft.Json;

namespace TobHelper;

public sealed class ShopBundleOffersSectionStorage
{
    /// <summary>Of the bundles that the player has come across.</summary>
    public List<ShopBundleOfferSaveData> saves = [];

    public ShopBundleOfferSaveData GetSaveData(ShopBundleOffersSectionItemType type)
    {
        var save = saves.Find(save => save.type == type);
        if (save == null)
            saves.Add(save = new() { type = type });
        return save;
    }
}

public sealed class ShopBundleOfferSaveData : LimitedOfferStorage
{
    public ShopBundleOffersSectionItemType type;

    // Older versions wrote this in place of the type.
    [JsonProperty]
    private InAppPurchaseProductType product { set => type = Enum.Parse<ShopBundleOffersSectionItemType>($"{value}"); }
}

partial class ShopStorage
{
    public ShopBundleOffersSectionStorage bundleOffers = new();
}
