namespace Sproutmere;

/// <summary>
/// What a player needs before a bundle is sold to him. Each type reads one of the other members, and is never met without it.
/// </summary>
public sealed record ShopBundleOfferUnlockRequirement
{
    public ShopBundleOfferUnlockRequirementType type { get; init; }
    public SoldierType soldierType { get; init; }
    public int level { get; init; }
    public int worldTier { get; init; }
    public ShopBundleOffersSectionItemType bundleType { get; init; }
}

public enum ShopBundleOfferUnlockRequirementType
{
    None = 0,
    SoldierUnlocked = 1,
    LevelReached = 2,
    WorldTierReached = 3,
    BundlePurchased = 4,
}

public sealed record ShopBundleOfferUnlockRequirementGroup
{
    public IReadOnlyList<ShopBundleOfferUnlockRequirement> requirements { get; init; } = [];
}

public static class ShopBundleOfferUnlockRequirementEvaluator
{
    /// <summary>Whether one of the groups is met as a whole. Without groups, all single requirements have to be met.</summary>
    public static bool AreRequirementsMet(
        ShopBundleOfferSettings settings, int level, int worldTier, Func<SoldierType, bool> isSoldierUnlocked,
        Func<ShopBundleOffersSectionItemType, int> getBundlePurchaseCount)
    {
        var groups = settings.unlockRequirementGroups.Where(group => group.requirements.Count > 0).ToArray();
        return groups.Length > 0 ? groups.Any(group => group.requirements.All(IsMet)) : settings.unlockRequirements.All(IsMet);

        bool IsMet(ShopBundleOfferUnlockRequirement requirement) => requirement.type switch
        {
            ShopBundleOfferUnlockRequirementType.SoldierUnlocked => isSoldierUnlocked(requirement.soldierType),
            ShopBundleOfferUnlockRequirementType.LevelReached => requirement.level > 0 && level >= requirement.level,
            ShopBundleOfferUnlockRequirementType.WorldTierReached => requirement.worldTier > 0 && worldTier >= requirement.worldTier,
            ShopBundleOfferUnlockRequirementType.BundlePurchased => getBundlePurchaseCount(requirement.bundleType) > 0,
            _ => true,
        };
    }
}
