namespace TobHelper;

/// <summary>The price of an upgrade.</summary>
/// <param name="level">The level before the upgrade.</param>
public readonly record struct CurrencyCardCostPair(int level, Currency currencyCost, int cardCost)
{
    /// <summary>A price without cards.</summary>
    public static CurrencyCardCostPair Of(CurrencyType currency, int amount) => new(0, amount == 0 ? default : new(currency, amount), 0);
}
