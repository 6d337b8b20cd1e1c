namespace Sproutmere.Pinball;

/// <summary>What is sold at the barn: balls, and once a treat from the hen.</summary>
public sealed record PinballOfferSettings
{
    public IReadOnlyList<RefreshBallData> RefreshBalls { get; init; } = [];
    public IReadOnlyList<ChickenOfferData> ChickenOffers { get; init; } = [];

    /// <summary>Then the countdown of the hen begins anew.</summary>
    [AtLeast(0)] public float ChickenOfferHours { get; init; } = 24;

    public static PinballOfferSettings Read() => Settings.Read<PinballOfferSettings>("pinball-offers");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/pinball-offers.json";
        var settings = Read();
        if (settings.RefreshBalls.Count != 3 || settings.RefreshBalls.Any(offer => offer is not { product: > 0, amount: > 0, bonus: >= 0 }))
            yield return new(file, nameof(RefreshBalls), "It needs three, each with a product and balls.");
        if (settings.ChickenOffers.Count != 3 || settings.ChickenOffers.Any(offer => offer is not { product: > 0, rewards: [_, ..] }))
            yield return new(file, nameof(ChickenOffers), "It needs three, each with a product and rewards.");
    }
}

/// <param name="bonus">Comes on top of the amount.</param>
public sealed record RefreshBallData(InAppPurchaseProductType product, int amount, int bonus);

public sealed record ChickenOfferData(InAppPurchaseProductType product, Rewards rewards);
