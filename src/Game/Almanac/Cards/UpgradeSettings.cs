namespace TobHelper;

/// <summary>The tables of "data/upgrades.json".</summary>
public sealed record UpgradeSettings
{
    public Dictionary<Rarity, UpgradeStep[]> Heroes { get; init; } = [];
    public Dictionary<Rarity, UpgradeStep[]> Sprinklers { get; init; } = [];

    public static UpgradeSettings Read() => Settings.Read<UpgradeSettings>("upgrades");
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
