namespace Sproutmere;

/// <summary>Something that the shop always has, at a fixed price or for an ad.</summary>
public sealed record ShopPackage
{
    /// <summary>Its name in saved games and reports.</summary>
    public string Id { get; init; }

    public LocalizationKey TitleKey { get; init; }

    /// <summary>Praises it on a red tag, such as "New".</summary>
    public LocalizationKey BadgeText { get; init; }

    /// <summary>A picture of content/art/icons. Without one, that of the goods is shown.</summary>
    public string Icon { get; init; }

    /// <summary>The colour of its card.</summary>
    public Rarity Color { get; init; } = Rarity.Rare;

    public Rewards Rewards { get; init; } = [];

    /// <summary>Comes with the first purchase, also after gifts and ads.</summary>
    public Rewards Bonus { get; init; } = [];

    /// <summary>How much of its reward is a gift, once a day. Only then it has its price.</summary>
    [AtLeast(0)] public int FreeAmount { get; init; }

    /// <summary>Minutes from one ad for it to the next. 0 if it has a price.</summary>
    [AtLeast(0)] public int AdMinutes { get; init; }

    public Currency Cost { get; init; }

    /// <summary>For play money.</summary>
    public InAppPurchaseProductType Product { get; init; }

    /// <summary>0 for any number.</summary>
    [AtLeast(0)] public int PurchaseLimit { get; init; }

    public bool IsForAd => AdMinutes > 0;
    public bool IsWildCard => Rewards is [{ type: RewardType.UniversalCards }];

    internal IEnumerable<string> FindFaults()
    {
        if (Rewards.Count == 0)
            yield return "It has no rewards.";
        if (new[] { IsForAd, Cost.amount > 0, Product != InAppPurchaseProductType.None }.Count(isWay => isWay) != 1)
            yield return "It needs one of AdMinutes, Cost and Product.";
        if (Icon != null && !Art.Exists($"icons/{Icon}"))
            yield return $"There is no picture 'icons/{Icon}'.";
    }
}
