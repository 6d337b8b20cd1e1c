namespace Sproutmere;

/// <summary>
/// Names an offer. Settings write <c>Bundles.StarterPack</c>, or <c>FarmTrail</c> where a category is one offer, and
/// <c>ChainOffers.ChainOffer3</c> for one step of a chain.
/// </summary>
public readonly record struct OfferKeyReference(
    InAppPurchaseProductCategory category, InAppPurchaseProductType productType = InAppPurchaseProductType.None)
{
    /// <exception cref="ArgumentException">There is no such category or product.</exception>
    public static OfferKeyReference Parse(string text)
    {
        var parts = text.Split('.', 2);
        var category = Enum.Parse<InAppPurchaseProductCategory>(parts[0]);
        return new(
            category == InAppPurchaseProductCategory.SkinPacks ? InAppPurchaseProductCategory.Bundles : category, // looks are sold as bundles
            parts.Length == 1 ? default : Enum.Parse<InAppPurchaseProductType>(parts[1]));
    }

    /// <summary>It is the same, or one step of this.</summary>
    public bool Includes(OfferKeyReference other) =>
        other == this || productType == InAppPurchaseProductType.None && other.category == category;

    public override string ToString() => productType == InAppPurchaseProductType.None ? $"{category}" : $"{category}.{productType}";
}
