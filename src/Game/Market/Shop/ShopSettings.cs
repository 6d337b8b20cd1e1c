namespace Sproutmere;

/// <summary>What the shop always has: "data/shop.json". Sections whose goods change have files of their own.</summary>
public sealed record ShopSettings
{
    /// <summary>The player's level from which the shop is open.</summary>
    [AtLeast(1)] public int StartLevel { get; init; } = 3;

    /// <summary>Offers and currencies have a page each, in place of one long page for all.</summary>
    public bool HasTwoPages { get; init; }

    /// <summary>Which tab is lit while the player scrolls.</summary>
    public SectionActiveRule ActiveRule { get; init; }

    public IReadOnlyList<ShopPackage> Gems { get; init; } = [];
    public IReadOnlyList<ShopPackage> Seeds { get; init; } = [];
    public IReadOnlyList<ShopPackage> Tools { get; init; } = [];
    public IReadOnlyList<ShopPackage> SkipIts { get; init; } = [];
    public IReadOnlyList<ShopPackage> WildCards { get; init; } = [];
    public IReadOnlyList<ShopPackage> SpeedUps { get; init; } = [];
    public IReadOnlyList<ShopPackage> Dice { get; init; } = [];

    public TreasureHarvestSettings TreasureHarvest { get; init; } = new();

    public IEnumerable<ShopPackage> All => [.. Gems, .. Seeds, .. Tools, .. SkipIts, .. WildCards, .. SpeedUps, .. Dice];

    public static ShopSettings OfTheGame => field ??= Settings.Read<ShopSettings>("shop");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var shop = Settings.Read<ShopSettings>("shop");
        var packages = shop.All.ToList();
        return packages.SelectMany(package => package.FindFaults().Select(fault => new ContentFault("data/shop.json", package.Id, fault)))
            .Concat(packages.CountBy(package => package.Id).Where(id => id.Value > 1)
                .Select(id => new ContentFault("data/shop.json", id.Key, "Two packages have this name.")))
            .Concat(shop.WildCards.Where(package => !package.IsWildCard)
                .Select(package => new ContentFault("data/shop.json", package.Id, "Only UniversalCards are sold there.")));
    }
}

/// <summary>Whose tab is lit: that of the section nearest to the upper edge of the view, or to its middle.</summary>
public enum SectionActiveRule
{
    NearestToTop = 0,
    NearestToViewportCenter = 1,
}
