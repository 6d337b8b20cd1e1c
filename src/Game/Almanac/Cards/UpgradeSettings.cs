namespace TobHelper;

/// <summary>The tables of "data/upgrades.json".</summary>
public sealed record UpgradeSettings
{
    public Dictionary<Rarity, UpgradeStep[]> Heroes { get; init; } = [];
    public Dictionary<Rarity, UpgradeStep[]> Sprinklers { get; init; } = [];

    public static UpgradeSettings Read() => Settings.Read<UpgradeSettings>("upgrades");
}

/// <summary>A price as designers write it.</summary>
/// <param name="Currency">Undefined for the usual one.</param>
public readonly record struct UpgradeStep(float Amount, CurrencyType Currency, int Cards)
{
    /// <summary>"100+6": 100 of the usual currency and 6 cards. "100 Gem+6": 100 gems.</summary>
    public static UpgradeStep Parse(string text)
    {
        var (price, cards) = text.SplitIn('+');
        var (amount, currency) = price.SplitIn(' ');
        return new(ShortForm.Amount(amount), currency == "" ? default : Written.Kind<CurrencyType>(currency), ShortForm.Number(cards));
    }

    public Currency PriceIn(CurrencyType usual) => new(Currency == CurrencyType.Undefined ? usual : Currency, Amount);
}
