namespace Sproutmere;

/// <summary>All stats of fighters, farms and sprinklers. Chances and multipliers are in percent.</summary>
public enum StatType
{
    Undefined = 0,
    Health = 1,
    Attack = 2,
    SpecialAttack = 3,

    /// <summary>The damage of each tick.</summary>
    SpecialBurnDamage = 4,

    /// <summary>Seconds between two attacks.</summary>
    AttackSpeed = 5,

    /// <summary>World units, as are all lengths.</summary>
    Range = 6,
    AreaOfEffect = 7,

    /// <summary>Degrees a second.</summary>
    RotationSpeed = 11,
    WaterAmount = 12,

    /// <summary>World units a second.</summary>
    MoveSpeed = 13,
    ShieldHealth = 14,
    CritChance = 15,
    BossDamageMultiplier = 16,
    DamageReduction = 17,
    HealingDone = 18,
    HealingReceivedMultiplier = 19,
    BossDamageReduction = 20,
    AoEDamageMultiplier = 21,
    CritDamageMultiplier = 22,

    // The chance that an effect of the owner works
    Proc_Knockback = 101,
    Proc_Stun = 102,
    Proc_Burning = 103,
    Proc_Poison = 104,
    Proc_Slow = 105,
    Proc_Freeze = 106,
    Proc_Frost = 107,

    // The chance that the target resists
    Resist_Knockback = 201,
    Resist_Stun = 202,
    Resist_Burning = 203,
    Resist_Poison = 204,
    Resist_Slow = 205,
    Resist_Freeze = 206,
    Resist_Frost = 207,

    // The strength, damage and seconds of the effects of ordinary attacks
    Value_KnockbackPower = 1001,
    Value_StunTime = 1002,
    Value_BurnTime = 1003,
    Value_BurnDamage = 1004,
    Value_PoisonTime = 1005,
    Value_SlowTime = 1006,
    Value_FreezeTime = 1007,
    Value_FrostTime = 1008,
}

public static class StatTypeExtensions
{
    private static readonly StatType[] Percentages =
    [
        StatType.CritChance, StatType.DamageReduction, StatType.BossDamageReduction, StatType.BossDamageMultiplier,
        StatType.AoEDamageMultiplier, StatType.Proc_Burning, StatType.Proc_Slow, StatType.Proc_Stun, StatType.Proc_Knockback,
        StatType.Proc_Frost, StatType.Proc_Freeze, StatType.Proc_Poison, StatType.HealingReceivedMultiplier,
        StatType.Resist_Burning, StatType.Resist_Slow, StatType.Resist_Stun, StatType.Resist_Knockback, StatType.Resist_Frost,
        StatType.Resist_Freeze, StatType.Resist_Poison,
    ];

    public static IReadOnlyList<StatType> PercentageStatTypes => Percentages;

    public static bool IsPercentage(this StatType type) => Percentages.Contains(type);

    public static bool IsLowerBetter(this StatType type) => type == StatType.AttackSpeed;
}
