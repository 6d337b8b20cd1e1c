namespace Sproutmere;

/// <summary>The two chains, which run beside each other.</summary>
public sealed record ShopChainOffersSettings
{
    public ShopChainSettings ChainOffers { get; init; } = new();
    public ShopChainSettings ChainOffers2 { get; init; } = new();

    public static ShopChainOffersSettings Read() => Settings.Read<ShopChainOffersSettings>("chain-offers");

    public static IEnumerable<ContentFault> FindFaults() =>
        new[] { Read().ChainOffers, Read().ChainOffers2 }.SelectMany(chain => chain.FindFaults("data/chain-offers.json"));
}

/// <summary>A chain is a trail without a grand prize. Instead a bar fills with its steps, and has rewards of its own.</summary>
public sealed record ShopChainSettings : TrailSettings
{
    public LocalizationKey titleKey { get; init; }
    [AtLeast(1)] public int stepsPerBarReward { get; init; } = 1;
    public IReadOnlyList<Rewards> barRewards { get; init; } = [];
}
