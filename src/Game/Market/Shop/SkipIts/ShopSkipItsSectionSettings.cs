namespace Sproutmere;

public sealed record ShopSkipItsSectionSettings
{
    public IReadOnlyList<ShopSkipItsSectionItemData> Packages { get; init; } = [];

    public static ShopSkipItsSectionSettings Read() => Settings.Read<ShopSkipItsSectionSettings>("skip-its");

    public static IEnumerable<ContentFault> FindFaults() => Read().Packages
        .Where(package => package.product == InAppPurchaseProductType.None || package.reward.type == RewardType.Undefined)
        .Select(package => new ContentFault("data/skip-its.json", $"{package.titleKey}", "It needs a product and a reward."));
}

public sealed record ShopSkipItsSectionItemData
{
    public InAppPurchaseProductType product { get; init; }
    public LocalizationKey titleKey { get; init; }
    public RewardData reward { get; init; }

    /// <summary>With the first of these packages.</summary>
    [AtLeast(0)] public int firstTimeGemReward { get; init; }
}
