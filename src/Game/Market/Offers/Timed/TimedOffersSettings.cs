namespace Sproutmere;

/// <summary>The offers that are popups of their own.</summary>
public sealed record TimedOffersSettings
{
    public HeroCardOffersSettings HeroCardOffers { get; init; } = new();
    public ThreePacksSettings MiniMidiMaxi { get; init; } = new();
    public ThreePacksSettings OneOrAll { get; init; } = new();

    public static TimedOffersSettings Read() => Settings.Read<TimedOffersSettings>("timed-offers");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/timed-offers.json";
        var read = Read();
        if (!read.HeroCardOffers.IsComplete)
            yield return new(file, nameof(HeroCardOffers), $"It needs 1 to {HeroCardOffersPopup.MostHeroes} heroes, and tiers with products.");
        foreach (var (name, offer) in new (string, TimedOfferSettings)[]
        {
            (nameof(HeroCardOffers), read.HeroCardOffers), (nameof(MiniMidiMaxi), read.MiniMidiMaxi), (nameof(OneOrAll), read.OneOrAll),
        })
        {
            if (offer is { enabled: true, offerDurationHours: 0 })
                yield return new(file, $"{name}.offerDurationHours", "Without a duration, nobody sees it. To take it away, write \"enabled\": false.");
            if (offer is ThreePacksSettings { IsComplete: false })
                yield return new(file, $"{name}.packs", "There must be three packs, each with a product and rewards.");
            if (offer is ThreePacksSettings { allProduct: InAppPurchaseProductType.None })
                yield return new(file, $"{name}.allProduct", "Without a product, nobody can buy all three.");
        }
    }
}

/// <summary>Such an offer needs a duration. It is sold once if its file doesn't say otherwise.</summary>
public abstract record TimedOfferSettings : LimitedOfferSettings
{
    protected TimedOfferSettings() => purchaseLimit = 1;

    /// <summary>Takes it away from all players.</summary>
    public bool enabled { get; init; } = true;

    [AtLeast(0)] public int unlockLevel { get; init; } = 22;

    /// <summary>Whether all that it shows can be bought. Otherwise, nobody sees it.</summary>
    internal abstract bool IsComplete { get; }
}

/// <summary>Cards of a hero that the player chooses.</summary>
public sealed record HeroCardOffersSettings : TimedOfferSettings
{
    public IReadOnlyList<SoldierType> heroes { get; init; } = [SoldierType.Asparagus, SoldierType.Watermelon];

    /// <summary>Stacks of different sizes, the smallest first.</summary>
    public IReadOnlyList<HeroCardOfferTierData> tiers { get; init; } = [];

    internal override bool IsComplete => heroes.Count is >= 1 and <= HeroCardOffersPopup.MostHeroes
        && tiers.Count > 0 && tiers.All(tier => tier.product != InAppPurchaseProductType.None);
}

public sealed record HeroCardOfferTierData
{
    /// <summary>What reports call it.</summary>
    public string type { get; init; }
    public InAppPurchaseProductType product { get; init; }
    [AtLeast(1)] public int cardAmount { get; init; } = 1;
    [AtLeast(0)] public int seedTokenBonus { get; init; }

    /// <summary>How much more it holds than it costs, in percent.</summary>
    [AtLeast(0)] public int offerValue { get; init; }
}

/// <summary>Three packs, to be bought one by one or all together.</summary>
public sealed record ThreePacksSettings : TimedOfferSettings
{
    /// <summary>The smallest first.</summary>
    public IReadOnlyList<ThreePacksData> packs { get; init; } = [];

    /// <summary>Sells all of them.</summary>
    public InAppPurchaseProductType allProduct { get; init; }

    internal override bool IsComplete => packs.Count == ThreePacksManager.PackCount
        && packs.All(pack => pack.product != InAppPurchaseProductType.None && pack.rewards.Count > 0);
}

public sealed record ThreePacksData
{
    /// <summary>What reports call it.</summary>
    public string type { get; init; }
    public InAppPurchaseProductType product { get; init; }
    public Rewards rewards { get; init; } = [];
}
