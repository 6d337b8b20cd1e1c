namespace Sproutmere;

/// <summary>What the stall of the day sells. Each of its places draws its goods from a pool of its own.</summary>
public sealed record DailyOffersSettings
{
    /// <summary>All goods are drawn anew after this time.</summary>
    [AtLeast(1)] public int OffersRefreshIntervalInHours { get; init; } = 24;

    /// <summary>The player may have them drawn earlier, but not all the time.</summary>
    [AtLeast(0)] public int RefreshButtonUsageIntervalInMinutes { get; init; } = 240;

    public DailyOfferRefreshCostType ManualRefreshCostType { get; init; } = DailyOfferRefreshCostType.Gem;
    [AtLeast(0)] public int GemRefreshCost { get; init; } = 20;

    /// <summary>In the order in which they are shown.</summary>
    public IReadOnlyList<DailyOfferSettings> Offers { get; init; } = [];

    public static DailyOffersSettings Read() => Settings.Read<DailyOffersSettings>("daily-offers");

    public static IEnumerable<ContentFault> FindFaults() =>
    [
        .. from offer in Read().Offers
           from item in offer.pool
           let fault =
               item.type is not (RewardType.Currency or RewardType.Cards) ? $"It can't offer {item.type}."
               : item.type == RewardType.Currency ? item.currencyType == CurrencyType.Undefined ? "An item lacks its currency." : null
               : item.cardType == CardType.Undefined || item.cardRarity == Rarity.Undefined ? "An item lacks the type or rarity of its cards." : null
           where fault != null
           select new ContentFault("data/daily-offers.json", $"{offer.productType}", fault),
        .. from offer in Read().Offers
           where offer.pool.All(item => item.currencyType == CurrencyType.ArtifactKey)
           select new ContentFault("data/daily-offers.json", $"{offer.productType}", "It has no goods, or only keys, which new players don't get."),
    ];

    /// <summary>A place without settings, which an older version may have saved, sells nothing.</summary>
    public DailyOfferSettings GetSettings(ShopDailyOfferProductType productType) =>
        Offers.FirstOrDefault(offer => offer.productType == productType) ?? new();
}

/// <summary>A place at the stall.</summary>
public sealed record DailyOfferSettings
{
    public ShopDailyOfferProductType productType { get; init; }
    public IReadOnlyList<DailyOfferItemPoolSettings> pool { get; init; } = [];

    // The same goods can be taken several times: first for nothing, then for ads, and in the end for their price.
    [AtLeast(0)] public int freeClaimCount { get; init; }
    [AtLeast(0)] public int rewardedClaimCount { get; init; }
    [AtLeast(0)] public int currencyClaimCount { get; init; }

    /// <summary>Without them, the goods can be taken once: for their price or, if they have none, for nothing.</summary>
    public bool HasConfiguredClaims => freeClaimCount + rewardedClaimCount + currencyClaimCount > 0;

    public DailyOfferUnlockType unlockType { get; init; }
    public int level { get; init; }
    public Rarity rarity { get; init; }
}

/// <summary>Goods that a place may draw: a currency, or cards of somebody of a rarity.</summary>
public sealed record DailyOfferItemPoolSettings
{
    public RewardType type { get; init; } = RewardType.Currency;
    public CurrencyType currencyType { get; init; }
    public CardType cardType { get; init; }
    public Rarity cardRarity { get; init; }
    [AtLeast(1)] public int amount { get; init; } = 1;
    public Currency cost { get; init; }
    [AtLeast(1)] public int weight { get; init; } = 1;
}

/// <summary>The places at the stall. The numbers are stored in saved games, the names in reports.</summary>
public enum ShopDailyOfferProductType
{
    Undefined = 0,
    DailyOffer1 = 1,
    DailyOffer2 = 2,
    DailyOffer3 = 3,
    DailyOffer4 = 4,
    DailyOffer5 = 5,
    DailyOffer6 = 6,
}

public enum DailyOfferClaimType
{
    None = 0,
    Free = 1,
    RewardedAd = 2,
    Currency = 3,
}

public enum DailyOfferRefreshCostType
{
    RewardedVideo = 0,
    Gem = 1,
}

public enum DailyOfferUnlockType
{
    None = 0,
    ReachToLevel = 1,
    HaveTargetRarityHero = 2,
}
