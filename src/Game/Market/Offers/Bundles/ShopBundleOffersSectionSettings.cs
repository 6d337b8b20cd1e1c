namespace Sproutmere;

public sealed record ShopBundleOffersSectionSettings
{
    /// <summary>In the order in which the shop shows them.</summary>
    public IReadOnlyList<ShopBundleOfferSettings> settings { get; init; } = [];

    /// <summary>The player's level from which on their buttons stand in the menu.</summary>
    public IntRemoteVariable startLevel { get; init; } = new("BUNDLE_OFFERS_START_LEVEL", 5);

    /// <summary>The shop shows only what the player can buy. Otherwise it also tells what the others wait for.</summary>
    public bool hideLockedOffers { get; init; }

    public static ShopBundleOffersSectionSettings Read() => Settings.Read<ShopBundleOffersSectionSettings>("bundles");

    public static IEnumerable<ContentFault> FindFaults() =>
        from bundle in Read().settings
        let reason = bundle.type == ShopBundleOffersSectionItemType.Undefined || bundle.rewards.Count == 0 ? "A bundle needs a type and rewards."
            : bundle.rewards.Count(reward => !bundle.HasTeam || !ShopBundleOfferSettings.IsOfHero(reward)) > 4 ? "The shop has room for four rewards, and for a team beside them."
            : null
        where reason != null
        select new ContentFault("data/bundles.json", $"{bundle.type}", reason);
}

/// <summary>A basket of rewards with one price.</summary>
public sealed record ShopBundleOfferSettings : LimitedOfferSettings
{
    public ShopBundleOffersSectionItemType type { get; init; }
    public InAppPurchaseProductType product => Enum.TryParse($"{type}", out InAppPurchaseProductType product) ? product : throw new ContentException(
        new ContentFault("data/bundles.json", $"{type}", $"It can't be sold: {nameof(InAppPurchaseProductType)} and products.json need a product of this name."));
    public LocalizationKey titleKey { get; init; }

    /// <summary>Where its hero stands: a world, as in "board/chapter-meadow-back".</summary>
    public string scenery { get; init; } = "orchard";

    /// <summary>It is sold only to whoever meets all of them</summary>
    public IReadOnlyList<ShopBundleOfferUnlockRequirement> unlockRequirements { get; init; } = [];

    /// <summary>or, if there are any, all of one of these groups.</summary>
    public IReadOnlyList<ShopBundleOfferUnlockRequirementGroup> unlockRequirementGroups { get; init; } = [];

    /// <summary>It introduces a hero, so nobody sees it who has him.</summary>
    public bool isForNewHero { get; init; }

    /// <summary>It stands beside the map wherever the rules for that leave a place free.</summary>
    public bool showMenuButtonWithoutRule { get; init; }

    /// <summary>Its popup tells how long it stays. The shop always does.</summary>
    public bool timerEnabled { get; init; } = true;

    /// <summary>Tells how many are left.</summary>
    public bool showAvailabilityText { get; init; }

    /// <summary>How much more it holds than it costs, in percent.</summary>
    [AtLeast(0)] public int offerValue { get; init; }

    public Rewards rewards { get; init; } = [];

    /// <summary>It holds cards of many heroes.</summary>
    public bool HasTeam => rewards.Count(IsOfHero) > 4;

    /// <summary>Who praises it: the first hero that it holds, in the look that comes with him or that he wears. Null if it holds none.</summary>
    public string GetFigure(HeroSkinsManager skins)
    {
        if (rewards.Find(reward => reward.type == RewardType.SkinVariant) is { type: RewardType.SkinVariant, skinVariant: var skin })
            return skins.GetVariants(skin.soldierType)[skin.variantIndex].path;

        return rewards.Find(IsOfHero) is { type: RewardType.Cards, cards.soldierType: var hero } ? skins.GetInfo(hero).path : null;
    }

    public static bool IsOfHero(RewardData reward) => reward is { type: RewardType.Cards, cards.cardType: PlaceableType.Plant };

    /// <summary>What stands in his place otherwise: its seed pack, or what it is named after.</summary>
    public RewardData BestReward => rewards.Find(reward => reward.type == RewardType.Chest) is { type: RewardType.Chest } pack ? pack : rewards[0];
}
