namespace TobHelper;

public sealed class ShopPackageSave
{
    /// <summary>The day of the last gift.</summary>
    public DateOnly lastFreePurchaseAt;

    /// <summary>UTC.</summary>
    public DateTime lastRewardedPurchaseAt;

    /// <summary>Without gifts and ads.</summary>
    public int purchaseCount;
}

partial class ShopStorage
{
    /// <summary>By <see cref="ShopPackage.Id"/>, as soon as something was taken.</summary>
    public Dictionary<string, ShopPackageSave> packages = [];

    /// <summary>Older versions noted here which skip-its were bought.</summary>
    public HashSet<InAppPurchaseProductType> boughtSkipIts = [];
}
