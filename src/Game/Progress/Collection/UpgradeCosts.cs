using Pelico.Configuration;

namespace TobHelper;

/// <summary>What upgrades cost. The remote configuration may replace the table of a rarity.</summary>
public sealed class UpgradeCosts(UpgradeCostsConfigProvider remote)
{
    private readonly UpgradeSettings _settings = UpgradeSettings.Read();

    public CurrencyCardCostPair GetHeroCost(Rarity rarity, int level) => Get(level, CurrencyType.SeedToken, _settings.Heroes[rarity], rarity switch
    {
        Rarity.Common => remote.SoldierCommon,
        Rarity.Uncommon => remote.SoldierUncommon,
        Rarity.Rare => remote.SoldierRare,
        Rarity.Epic => remote.SoldierEpic,
        Rarity.Legendary => remote.SoldierLegendary,
        _ => remote.SoldierMythical,
    });

    public CurrencyCardCostPair GetSprinklerCost(Rarity rarity, int level) => Get(level, CurrencyType.Tool, _settings.Sprinklers[rarity], rarity switch
    {
        Rarity.Common => remote.SprinklerCommon,
        Rarity.Uncommon => remote.SprinklerUncommon,
        Rarity.Rare => remote.SprinklerRare,
        Rarity.Epic => remote.SprinklerEpic,
        Rarity.Legendary => remote.SprinklerLegendary,
        _ => remote.SprinklerMythical,
    });

    // Levels past the table cost as much as its last one.
    private static CurrencyCardCostPair Get(int level, CurrencyType currency, IReadOnlyList<UpgradeStep> steps, PelicoUpgradeCosts replaced)
    {
        if (replaced?.upgradeCosts is { Count: > 0 } others)
        {
            var other = others.GetClamped(level - 1);
            return new(other.level, new((CurrencyType)other.currencyCost.type, other.currencyCost.amount), other.cardCost);
        }

        var step = steps.GetClamped(level - 1);
        return new(level, new(currency, step.Amount), step.Cards);
    }
}
