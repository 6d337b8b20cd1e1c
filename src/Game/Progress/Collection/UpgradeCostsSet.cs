using Pelico.Configuration;

namespace TobHelper;

/// <summary>What the upgrades of heroes or of sprinklers cost. The remote configuration may replace the table of a rarity.</summary>
public sealed class UpgradeCostsSet(
    CurrencyType currency, IReadOnlyDictionary<Rarity, IReadOnlyList<UpgradeStep>> tables, Func<Rarity, PelicoUpgradeCosts> getRemote)
{
    /// <summary>The price at a level. Those past the table cost as much as its last one.</summary>
    public CurrencyCardCostPair GetUpgradeCost(Rarity rarity, int level)
    {
        if (getRemote(rarity)?.upgradeCosts is { Count: > 0 } remote)
        {
            var replaced = remote.GetClamped(level - 1);
            var (type, amount) = replaced.currencyCost;
            return new(replaced.level, new((CurrencyType)type, amount), replaced.cardCost);
        }

        var step = tables[rarity].GetClamped(level - 1);
        return new(level, new(currency, step.Amount), step.Cards);
    }
}

/// <summary>A price as designers write it.</summary>
public readonly record struct UpgradeStep(float Amount, int Cards)
{
    /// <summary>"100+6": 100 of the currency and 6 cards.</summary>
    public static UpgradeStep Parse(string text)
    {
        var (amount, cards) = text.SplitIn('+');
        return new(ShortForm.Amount(amount), ShortForm.Number(cards));
    }
}

/// <summary>The tables of "data/upgrades.json".</summary>
public sealed record UpgradeSettings
{
    public IReadOnlyDictionary<Rarity, IReadOnlyList<UpgradeStep>> Heroes { get; init; } = new Dictionary<Rarity, IReadOnlyList<UpgradeStep>>();
    public IReadOnlyDictionary<Rarity, IReadOnlyList<UpgradeStep>> Sprinklers { get; init; } = new Dictionary<Rarity, IReadOnlyList<UpgradeStep>>();

    public static UpgradeSettings Read() => Settings.Read<UpgradeSettings>("upgrades");
}
