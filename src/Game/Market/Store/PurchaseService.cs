using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells all products. The player is asked first, and pays with play money.</summary>
public sealed class PurchaseService(StoreSettings settings, Wallet wallet, IStorage storage, Analytics analytics, GameLoop loop)
{
    private readonly Dictionary<InAppPurchaseProductType, (decimal Price, InAppPurchaseProductCategory Category)> _products =
        settings.Prices.SelectMany(family => family.Value.Select(product => (family.Key, product)))
            .ToDictionary(entry => entry.product.Key, entry => (entry.product.Value, entry.Key));

    /// <summary>A product was bought. Its seller is called back right after this.</summary>
    public event Action<InAppPurchaseProductType> PurchaseCompleted;

    /// <summary>0 for what is not sold.</summary>
    public decimal GetPrice(InAppPurchaseProductType product) => _products.GetValueOrDefault(product).Price;

    /// <summary>As on a price tag: $4.99. Empty for what is not sold.</summary>
    public string GetPriceText(InAppPurchaseProductType product) => _products.ContainsKey(product) ? wallet.Write(GetPrice(product)) : "";

    /// <summary>The price of a day, for what lasts some days.</summary>
    public string GetPriceText(InAppPurchaseProductType product, double days) => wallet.Write(GetPrice(product) / (decimal)days);

    /// <summary>What the goods of an offer are worth, as on a price tag that ends with .99. Empty if they are worth no more.</summary>
    /// <param name="offerValue">How much more, in percent.</param>
    public string GetOldPriceText(InAppPurchaseProductType product, int offerValue) => offerValue > 0
        ? wallet.Write(Math.Ceiling(GetPrice(product) * (100 + offerValue) / 100) - 0.01m)
        : "";

    public bool CanPay(InAppPurchaseProductType product) => wallet.Money >= GetPrice(product);

    /// <param name="source">Where in the game it is sold, for reports.</param>
    /// <param name="onResult">
    /// Runs once. Grant the goods right there: the saved game then holds both the payment and the goods, or neither.
    /// </param>
    /// <param name="title">How the player is asked, if the product has a name.</param>
    /// <param name="goods">What he is shown then, or a picture if there is more to it.</param>
    public void Buy(
        InAppPurchaseProductType product, string source, Action<Result> onResult, string title = null,
        IReadOnlyList<RewardData> goods = null, Picture picture = null)
    {
        if (!_products.ContainsKey(product))
        {
            onResult?.Invoke(Result.Error(LocalizationService.Get(rewarded_purchase_not_available)));
            return;
        }

        var card = loop.Persistent.Popup<StoreConfirmCard>();
        if (card.Shown)
        {
            onResult?.Invoke(Result.Cancelled()); // one thing after another
            return;
        }

        card.Ask(product, title, goods ?? [], picture, isBought =>
        {
            if (isBought)
                Complete(product, source, onResult);
            else
                Cancel(onResult);
        });
    }

    private void Complete(InAppPurchaseProductType product, string source, Action<Result> onResult)
    {
        var (price, category) = _products[product];
        wallet.Take(price);
        storage.Data.advertisement.hasMadeInAppPurchase = true;
        PurchaseCompleted?.Invoke(product); // first, so that it comes even if the seller fails
        onResult?.Invoke(Result.Success());
        storage.SaveNow();
        TobLogger.LogAlways($"Bought {product} from {source}");
        analytics.LogPurchase(new("Play money", settings.Wallet.Currency, price, $"{product}", $"{category}"));
    }

    private static void Cancel(Action<Result> onResult)
    {
        Toast.Show(LocalizationService.Get(purchase_cancelled));
        onResult?.Invoke(Result.Cancelled());
    }
}
