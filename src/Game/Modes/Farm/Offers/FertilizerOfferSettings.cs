namespace Sproutmere.Farm;

/// <summary>The packs of fertilizer that are sold when the player runs out of it.</summary>
public sealed record FertilizerOfferSettings
{
    public FertilizerOfferData offer1 { get; init; }
    public FertilizerOfferData offer2 { get; init; }
    public FertilizerOfferData offer3 { get; init; }

    public static FertilizerOfferSettings Read() => Settings.Read<FertilizerOfferSettings>("fertilizer-offers");

    public static IEnumerable<ContentFault> FindFaults() =>
        from type in Enum.GetValues<FertilizerOfferType>()
        where type != FertilizerOfferType.Undefined && Read().GetOfferData(type) is not { product: > 0, amount: > 0, bonus: >= 0 }
        select new ContentFault("data/fertilizer-offers.json", $"{type}", "It needs a product and an amount.");

    public FertilizerOfferData GetOfferData(FertilizerOfferType type) => type switch
    {
        FertilizerOfferType.Tier1 => offer1,
        FertilizerOfferType.Tier2 => offer2,
        FertilizerOfferType.Tier3 => offer3,
        _ => default,
    };
}

/// <param name="bonus">Comes on top of the amount.</param>
public readonly record struct FertilizerOfferData(InAppPurchaseProductType product, int amount, int bonus);

public enum FertilizerOfferType
{
    Undefined = 0,
    Tier1 = 1,
    Tier2 = 2,
    Tier3 = 3,
}
