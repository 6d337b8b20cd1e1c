namespace Sproutmere;

/// <summary>What is offered to players who have lost a battle.</summary>
public sealed record FailOfferSettings
{
    public IReadOnlyList<FailOfferData> Offers { get; init; } = [];

    public static FailOfferSettings Read() => Settings.Read<FailOfferSettings>("fail-offers");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var settings = Read();
        return
            from offer in new[] { (FailOfferType.Revive, 0), (FailOfferType.Power, 1), (FailOfferType.Power, 2) }
            where settings.GetData(offer.Item1, offer.Item2) is not { product: not InAppPurchaseProductType.None, rewards.Count: > 0 }
            select new ContentFault("data/fail-offers.json", $"{offer.Item1} {offer.Item2}", "It needs a product and rewards.");
    }

    public FailOfferData GetData(FailOfferType type, int tier) =>
        Offers.FirstOrDefault(offer => offer.type == type && offer.tier == tier) ?? new();
}

public sealed record FailOfferData
{
    public FailOfferType type { get; init; }

    /// <summary>2 for players whose best hero is legendary.</summary>
    public int tier { get; init; }
    public InAppPurchaseProductType product { get; init; }

    /// <summary>The player's level from which on it is offered.</summary>
    public int unlockLevel { get; init; }

    /// <summary>The colour of the popup.</summary>
    public Rarity rarity { get; init; } = Rarity.Rare;
    public Rewards rewards { get; init; } = [];

    // For the rest of the battle, with a revive
    public int coin { get; init; }
    public int hammer { get; init; }
    public int shovel { get; init; }
}

/// <summary>The numbers are stored in saved games.</summary>
public enum FailOfferType
{
    Undefined = 0,
    Revive = 1,
    Power = 2,
}
