using Pelico.Configuration;

namespace TobHelper;

/// <summary>What upgrades cost. The remote configuration may replace the table of a rarity.</summary>
public sealed class UpgradeCosts(UpgradeCostsConfigProvider remote)
{
    private readonly UpgradeSettings _settings = UpgradeSettings.Read();

    public CurrencyCardCostPair GetHeroCost(Rarity rarity, int level)
    {
        var replaced = rarity switch
        {
            Rarity.Common => remote.SoldierCommon,
            Rarity.Uncommon => remote.SoldierUncommon,
            Rarity.Rare => remote.SoldierRare,
            Rarity.Epic => remote.SoldierEpic,
            Rarity.Legendary => remote.SoldierLegendary,
            _ => remote.SoldierMythical,
        };
        return GetReplaced(replaced, level) ?? Get(_settings.Heroes[rarity], level, CurrencyType.SeedToken);
    }

    public CurrencyCardCostPair GetSprinklerCost(Rarity rarity, int level)
    {
        var replaced = rarity switch
        {
            Rarity.Common => remote.SprinklerCommon,
            Rarity.Uncommon => remote.SprinklerUncommon,
            Rarity.Rare => remote.SprinklerRare,
            Rarity.Epic => remote.SprinklerEpic,
            Rarity.Legendary => remote.SprinklerLegendary,
            _ => remote.SprinklerMythical,
        };
        return GetReplaced(replaced, level) ?? Get(_settings.Sprinklers[rarity], level, CurrencyType.Tool);
    }

    // Levels beyond the end of a table cost as much as its last one.
    private static CurrencyCardCostPair? GetReplaced(PelicoUpgradeCosts table, int level)
    {
        if (table?.upgradeCosts is not { Count: > 0 } steps || steps.GetClamped(level - 1) is not { } step)
            return null;

        return new(step.level, new((CurrencyType)step.currencyCost.type, step.currencyCost.amount), step.cardCost);
    }

    private static CurrencyCardCostPair Get(UpgradeStep[] table, int level, CurrencyType currency)
    {
        var step = table.GetClamped(level - 1);
        return new(level, step.PriceIn(currency), step.Cards);
    }
}
