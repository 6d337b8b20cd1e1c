namespace Sproutmere;

/// <summary>What is offered to players who have lost a battle.</summary>
public sealed record FailOfferSettings
{
    public IReadOnlyList<FailOfferData> Offers { get; init; } = [];

    public static FailOfferSettings Read() => Settings.Read<FailOfferSettings>("fail-offers");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/fail-offers.json";
        foreach (var offer in Read().Offers)
        {
            if (offer is not { product: not InAppPurchaseProductType.None, rewards.Count: > 0 })
                yield return new(file, $"{offer.type} {offer.rarity}", "It needs a product and rewards.");
            if (offer.type == FailOfferType.Power && !offer.rewards.Exists(reward => reward.universalCards.rarity == offer.rarity))
                yield return new(file, $"{offer.type} {offer.rarity}", "It promises cards for a hero of its rarity, and holds none.");
        }
    }

    /// <summary>Null if there is none.</summary>
    public FailOfferData GetData(FailOfferType type, Rarity rarity) =>
        Offers.FirstOrDefault(offer => offer.type == type && offer.rarity == rarity);
}

public sealed record FailOfferData
{
    public FailOfferType type { get; init; }

    public InAppPurchaseProductType product { get; init; }

    /// <summary>The player's level from which on it is offered.</summary>
    public int unlockLevel { get; init; }

    /// <summary>That of the hero who gets the cards of a power offer, and the colour of its popup.</summary>
    public Rarity rarity { get; init; }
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
