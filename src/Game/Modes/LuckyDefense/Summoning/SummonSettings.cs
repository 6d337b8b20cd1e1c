namespace Sproutmere.LuckyDefense;

/// <summary>What a summon costs, and whom it brings.</summary>
public sealed record SummonSettings
{
    public const int MaxLevel = 10;

    /// <summary>Heroes on the field at once.</summary>
    [AtLeast(1)] public int PopulationLimit { get; init; } = 25;

    [AtLeast(0)] public int SummonBaseValue { get; init; } = 30;
    [AtLeast(0)] public int SummonPriceIncrease { get; init; } = 2; // with each summon

    /// <summary>The chances of the four groups of rarities.</summary>
    public IReadOnlyList<SummonRate> Rates { get; init; } =
    [
        new([Rarity.Common, Rarity.Uncommon], 0.9f, -0.06f),
        new([Rarity.Rare], 0.06f, 0.03f),
        new([Rarity.Epic], 0.03f, 0.02f),
        new([Rarity.Legendary, Rarity.Mythical], 0.01f, 0.01f),
    ];

    /// <param name="summons">Those before.</param>
    public int GetPrice(int summons) => SummonBaseValue + summons * SummonPriceIncrease;

    /// <summary>The chance of the group to which a rarity belongs, in percent.</summary>
    /// <param name="level">Of the upgrade, from 1. Beyond the last one nothing changes.</param>
    public float GetRate(Rarity rarity, int level) => Rates.FirstOrDefault(rate => rate.Rarities.Contains(rarity))?.GetPercent(level) ?? 0;

    /// <summary>Draws a rarity among those that have heroes.</summary>
    /// <returns>Undefined if there are none at all.</returns>
    public Rarity GetRandomRarity(int level, Func<Rarity, bool> hasHero, Randomness random)
    {
        var groups = Rates.Select(rate => (Percent: rate.GetPercent(level), Rarities: rate.Rarities.Where(hasHero).ToArray()))
            .Where(group => group.Rarities.Length > 0).ToArray();
        var rest = random.Share * groups.Sum(group => group.Percent);
        foreach (var (percent, rarities) in groups)
        {
            rest -= percent;
            if (rest <= 0)
                return random.Pick(rarities);
        }

        return groups.Length == 0 ? Rarity.Undefined : random.Pick(groups[^1].Rarities);
    }
}

/// <param name="Rarities">All are equally likely.</param>
/// <param name="Base">At level 1, from 0 to 1.</param>
/// <param name="Increase">With each further level.</param>
public sealed record SummonRate(IReadOnlyList<Rarity> Rarities, float Base, float Increase)
{
    public IReadOnlyList<Rarity> Rarities { get; init; } = Rarities ?? [];

    public float GetPercent(int level) =>
        MathF.Max(0, MathF.Round((Base + (Math.Clamp(level, 1, SummonSettings.MaxLevel) - 1) * Increase) * 100, 2));
}
