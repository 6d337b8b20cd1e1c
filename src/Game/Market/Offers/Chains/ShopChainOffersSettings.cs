namespace Sproutmere;

/// <summary>The two chains, which run beside each other.</summary>
public sealed record ShopChainOffersSettings
{
    public ShopChainOffersSectionSettings ChainOffers { get; init; } = new();
    public ShopChainOffersSectionSettings ChainOffers2 { get; init; } = new();

    public static ShopChainOffersSettings Read() => Settings.Read<ShopChainOffersSettings>("chain-offers");

    public static IEnumerable<ContentFault> FindFaults() =>
    [
        .. Read().ChainOffers.FindFaults("data/chain-offers.json", $"{nameof(ChainOffers)}."),
        .. Read().ChainOffers2.FindFaults("data/chain-offers.json", $"{nameof(ChainOffers2)}."),
    ];
}

/// <summary>A chain is a trail without a grand prize. Instead a bar fills with its steps, and has rewards of its own.</summary>
public sealed record ShopChainOffersSectionSettings : TrailSettings
{
    public LocalizationKey titleKey { get; init; }

    /// <summary>The shop doesn't show it before its level. Otherwise it stands there with a lock.</summary>
    public bool hideLockedSection { get; init; }

    /// <summary>In the order in which the bar brings them. Without them, there is no bar.</summary>
    public IReadOnlyList<ShopChainRewardBarRewardSettings> barRewards { get; init; } = [];

    internal override IEnumerable<ContentFault> FindFaults(string file, string place) => base.FindFaults(file, place).Concat(
        from reward in barRewards.Index()
        where reward.Item.rewards.Count == 0
        select new ContentFault(file, $"{place}{nameof(barRewards)}[{reward.Index}]", "It has no rewards."));
}

public sealed record ShopChainRewardBarRewardSettings
{
    /// <summary>How far the steps have to fill the bar for it.</summary>
    [AtLeast(1)] public int requiredPoints { get; init; } = 1;

    public Rewards rewards { get; init; } = [];
}
