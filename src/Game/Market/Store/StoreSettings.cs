namespace Sproutmere;

public sealed record StoreSettings
{
    public WalletSettings Wallet { get; init; } = new();
    public IReadOnlyDictionary<InAppPurchaseProductCategory, IReadOnlyDictionary<InAppPurchaseProductType, decimal>> Prices { get; init; } =
        new Dictionary<InAppPurchaseProductCategory, IReadOnlyDictionary<InAppPurchaseProductType, decimal>>();

    public static StoreSettings Read() => Settings.Read<StoreSettings>("products");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var priced = Read().Prices.Values.SelectMany(family => family).ToLookup(product => product.Key, product => product.Value);
        return
            from product in Enum.GetValues<InAppPurchaseProductType>()
            where product != InAppPurchaseProductType.None && (priced[product].Count() != 1 || priced[product].First() <= 0)
            select new ContentFault("data/products.json", $"{product}", "It needs one price.");
    }
}

/// <summary>The play money, which is used for everything that would cost real money elsewhere.</summary>
public sealed record WalletSettings
{
    public string Currency { get; init; } = "$";
    [AtLeast(0)] public decimal Start { get; init; } = 10;
    [AtLeast(0)] public decimal PerDay { get; init; } = 2;

    /// <summary>There is no more for longer absences.</summary>
    [AtLeast(0)] public int CatchUpDays { get; init; } = 30;
}
