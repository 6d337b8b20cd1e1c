using static Sproutmere.StatType;

namespace Sproutmere;

/// <summary>A sprinkler as designers write it: a row of "data/sprinklers.csv" stands for all its levels.</summary>
internal sealed record SprinklerRow
{
    [RowKey] public SprinklerType Type { get; init; }
    public Rarity Rarity { get; init; }
    [AtLeast(1)] public int UnlockWorld { get; init; } = 1;
    [AtLeast(1)] public int UnlockLevel { get; init; } = 1;
    [AtLeast(0)] public int UnlockPrice { get; init; }
    public CurrencyType UnlockCurrency { get; init; } = CurrencyType.Gem;
    [AtLeast(0)] public int EndlessCost { get; init; }

    /// <summary>The highest one, if it isn't that of all sprinklers. With 0 it can be upgraded for ever.</summary>
    [AtLeast(0)] public int? MaxLevel { get; init; }

    /// <summary>What its pipe does besides watering and hurting, if it isn't what its type does.</summary>
    public IReadOnlyList<SprinklerEffect> Effects
    {
        get => field ?? Type switch
        {
            SprinklerType.Clockwork => [SprinklerEffect.Repair],
            SprinklerType.Divine => [SprinklerEffect.MaxHealth],
            SprinklerType.Wine => [SprinklerEffect.Poison],
            _ => [],
        };
        init;
    }

    /// <summary>The numbers in its description.</summary>
    public IReadOnlyList<StatType> SkillStats { get; init; } = [];

    /// <summary>At level 1.</summary>
    public IReadOnlyDictionary<StatType, float> Stats { get; init; } = new Dictionary<StatType, float>();

    public SprinklerInfo ToInfo() => new()
    {
        type = Type,
        rarity = Rarity,
        unlockWorld = UnlockWorld,
        unlockLevel = UnlockLevel,
        unlockCostData = CurrencyCardCostPair.Of(UnlockCurrency, UnlockPrice),
        skillStats = SkillStats,
        title = TextKey("title"),
        skillDescriptionKey = TextKey("description"),
    };

    public PlaceableSettings ToSettings(RosterSettings roster) => new()
    {
        type = PlaceableType.Sprinkler,
        path = Type.Picture(),
        sprinklerType = Type,
        endlessCost = EndlessCost,
        sprinklerEffects = Effects,
        sprinklerStats = StatGrowth.Grow(Stats, MaxLevel ?? roster.MaxSprinklerLevel, (stat, level) => stat switch
        {
            Attack or SpecialAttack => MathF.Pow(roster.SprinklerAttackPerLevel, level),
            HealingDone => MathF.Pow(roster.SprinklerHealingPerLevel, level),
            WaterAmount => 1 + roster.SprinklerWaterPerLevel * level,
            _ => 1,
        }),
    };

    private LocalizationKey TextKey(string part) => LocalizationService.KeyOf($"{Type}_{part}");
}
