namespace TobHelper;

public sealed class CurrencyStorage
{
    /// <summary>One entry for each currency that the player ever had. The first of a kind counts.</summary>
    public List<Currency> currencies = [];

    /// <summary>Currencies that are unlimited for the player.</summary>
    public List<CurrencyType> unlimiteds = [];

    public float incomeMultiplier = 1;
}

partial class Data
{
    public CurrencyStorage currency = new();
}
