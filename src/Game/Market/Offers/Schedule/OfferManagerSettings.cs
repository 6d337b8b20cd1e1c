namespace Sproutmere;

/// <summary>When which offer shows itself.</summary>
public sealed record OfferManagerSettings
{
    /// <summary>After levels. Each level brings one offer at most, the first of this list.</summary>
    public IReadOnlyList<OfferTriggerEntry> triggerOffers { get; init; } = [];

    public OfferLoginSettings loginOffers { get; init; } = new();
    public OfferMenuSettings menuSettings { get; init; } = new();

    public static OfferManagerSettings Read() => Settings.Read<OfferManagerSettings>("offers");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var (read, chains) = (Read(), ShopChainOffersSettings.Read());
        var products = ShopBundleOffersSectionSettings.Read().settings.Select(bundle => bundle.product)
            .Concat(chains.ChainOffers.Steps.Concat(chains.ChainOffers2.Steps).Select(step => step.product)).ToHashSet();
        return
            from offer in read.triggerOffers.Select(entry => entry.offer)
                .Concat(read.loginOffers.offers.Select(entry => entry.offer))
                .Concat(read.menuSettings.rules.SelectMany(rule => rule.slots).SelectMany(slot => slot)).Distinct()
            where offer.category == InAppPurchaseProductCategory.Bundles && offer.productType == InAppPurchaseProductType.None
                || offer.productType != InAppPurchaseProductType.None && !products.Contains(offer.productType)
            select new ContentFault("data/offers.json", $"{offer}", "bundles.json has no such bundle, and chain-offers.json no such step.");
    }
}

public sealed record OfferTriggerEntry
{
    public OfferKeyReference offer { get; init; }
    public IReadOnlyList<ShopBundleOfferTriggerSettings> triggers { get; init; } = [];
}

/// <summary>At the start of the game. The first offer of the list that is there is shown.</summary>
public sealed record OfferLoginSettings
{
    /// <summary>From one such offer to the next.</summary>
    [AtLeast(0)] public float globalCooldownHours { get; init; }

    /// <summary>Until the same one may come again.</summary>
    [AtLeast(0)] public float perOfferCooldownHours { get; init; }

    public IReadOnlyList<OfferLoginEntry> offers { get; init; } = [];
}

public sealed record OfferLoginEntry
{
    public OfferKeyReference offer { get; init; }

    /// <summary>Only while something of it is free.</summary>
    public bool requireFreeChainOffer { get; init; }
}

/// <summary>Which offers stand beside the map. Without rules, these are the last bundles that have shown themselves.</summary>
public sealed record OfferMenuSettings
{
    /// <summary>The most places that are used. With 0 all that a rule has.</summary>
    [AtLeast(0)] public int slotCount { get; init; }

    /// <summary>From this level on bundles take the place of the rules. With 0 they never do.</summary>
    [AtLeast(0)] public int afterLevelThreshold { get; init; }

    public bool useCheapestBundleAfterThreshold { get; init; }
    public bool useMostExpensiveBundleAfterThreshold { get; init; }

    /// <summary>After this time each place goes on to the next of its offers. With 0 the first one stays.</summary>
    [AtLeast(0)] public float cycleSeconds { get; init; }

    /// <summary>The first one that fits the player's level counts.</summary>
    public IReadOnlyList<OfferMenuRule> rules { get; init; } = [];
}

public sealed record OfferMenuRule
{
    public int minLevel { get; init; }
    public int maxLevel { get; init; } = int.MaxValue;

    /// <summary>The offers that take turns in each place.</summary>
    public IReadOnlyList<IReadOnlyList<OfferKeyReference>> slots { get; init; } = [];
}
