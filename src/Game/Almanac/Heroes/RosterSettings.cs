namespace Sproutmere;

/// <summary>What all heroes, enemies and sprinklers have in common. The rest stands in their tables.</summary>
public sealed record RosterSettings
{
    /// <summary>Heroes that may fight at once in a campaign level.</summary>
    [AtLeast(1)] public int MaxSoldierCount { get; init; } = 14;

    /// <summary>The highest level of a hero.</summary>
    [AtLeast(1)] public int MaxUpgradeLevel { get; init; } = 20;

    /// <summary>The highest level of a sprinkler, where its row has none of its own.</summary>
    [AtLeast(1)] public int MaxSprinklerLevel { get; init; } = 10;

    /// <summary>Enemies don't get stronger beyond this level.</summary>
    [AtLeast(1)] public int MaxEnemyLevel { get; init; } = 200;

    // Factors for each further level, where a table has none of its own
    public float AttackIntervalPerLevel { get; init; } = 0.99f;
    public float EnemyPerLevel { get; init; } = 1.03f;
    public float SprinklerAttackPerLevel { get; init; } = 1.18f;
    public float SprinklerHealingPerLevel { get; init; } = 1.12f;

    /// <summary>The share of a sprinkler's first water that each further level adds.</summary>
    public float SprinklerWaterPerLevel { get; init; } = 0.03f;

    /// <summary>The factor for a hero's health and attack with each merge.</summary>
    public float PerMerge { get; init; } = 1.57f;

    /// <summary>Duration and strength of the effects that runes add to ordinary attacks.</summary>
    public IReadOnlyDictionary<StatType, float> RuneEffects { get; init; } = new Dictionary<StatType, float>
    {
        [StatType.Value_BurnTime] = 1,
        [StatType.Value_PoisonTime] = 3,
        [StatType.Value_SlowTime] = 2,
        [StatType.Value_FreezeTime] = 0.8f,
        [StatType.Value_StunTime] = 0.5f,
        [StatType.Value_KnockbackPower] = 0.3f,
    };

    /// <summary>The damage of burning at each tick, as a share of the hero's attack.</summary>
    public float RuneBurnDamage { get; init; } = 0.12f;

    /// <summary>Whole percent that a critical hit adds.</summary>
    public float CritDamageMultiplier { get; init; } = 20;

    public static RosterSettings Read() => Settings.Read<RosterSettings>("roster");
}
