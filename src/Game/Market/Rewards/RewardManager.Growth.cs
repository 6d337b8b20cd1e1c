namespace TobHelper;

/// <summary>
/// Keeps the worth of gifts. Tables state seed tokens and tools for a beginner; the player gets as many times more as the seed packs of
/// his world hold more than those of the first.
/// </summary>
partial class RewardManager
{
    private readonly IReadOnlyList<PackTier> _tiers = PackTable.Read().tiers;

    /// <summary>Rewards as the player gets them at his level. For what he earns, not for what he buys.</summary>
    public Rewards Grow(IEnumerable<RewardData> written) => [.. written.Select(Grow)];

    /// <inheritdoc cref="Grow(IEnumerable{RewardData})"/>
    public RewardData Grow(RewardData written) => written is { type: RewardType.Currency, currency.currency.type: var currency }
        ? written.Scale(GetGrowth(currency))
        : written;

    private float GetGrowth(CurrencyType currency)
    {
        var tier = _tiers.Last(tier => tier.tier <= chapters.EndlessWorldIndex);
        return currency switch
        {
            CurrencyType.SeedToken => tier.seed * packGrowth.LevelPackMultiplier(RewardPackScaleKind.Seed, chapters.EndlessLevelIndex),
            CurrencyType.Tool => tier.tool * packGrowth.LevelPackMultiplier(RewardPackScaleKind.Tool, chapters.EndlessLevelIndex),
            _ => 1,
        };
    }
}
