using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The names of stats, and how they and their bonuses are written.</summary>
public static class LocalizedStat
{
    public static LocalizationKey GetLocalizedStat(StatType stat) => stat switch
    {
        StatType.Health => health,
        StatType.Attack => attack,
        StatType.SpecialAttack => special_attack,
        StatType.SpecialBurnDamage => special_burn_damage,
        StatType.AttackSpeed => attack_speed,
        StatType.Range => range,
        StatType.AreaOfEffect => area_of_effect,
        StatType.RotationSpeed => rotation_speed,
        StatType.WaterAmount => water_amount,
        StatType.MoveSpeed => move_speed,
        StatType.ShieldHealth => shield_health,
        StatType.CritChance => crit_chance,
        StatType.BossDamageMultiplier => boss_damage,
        StatType.DamageReduction => damage_reduction,
        StatType.HealingDone => healing_done,
        StatType.HealingReceivedMultiplier => healing_received,
        StatType.BossDamageReduction => boss_damage_reduction,
        StatType.AoEDamageMultiplier => area_damage,
        StatType.CritDamageMultiplier => crit_damage,
        StatType.Proc_Knockback => knockback_chance,
        StatType.Proc_Stun => stun_chance,
        StatType.Proc_Burning => burning_chance,
        StatType.Proc_Poison => poison_chance,
        StatType.Proc_Slow => slow_chance,
        StatType.Proc_Freeze => freeze_chance,
        StatType.Resist_Knockback => knockback_resistance,
        StatType.Resist_Stun => stun_resistance,
        StatType.Value_StunTime => stun_time,
        _ => throw new ArgumentException($"{stat} has no name for players.", nameof(stat)),
    };

    /// <summary>The number that players read. A tenth only counts below 10, and for water, of which a level adds no more.</summary>
    public static float Round(StatType stat, float value) =>
        MathF.Round(value, MathF.Abs(value) < 10 || stat == StatType.WaterAmount ? 1 : 0);

    /// <summary>"4.6", "72", "12.3K".</summary>
    public static string Write(StatType stat, float value) => GameUtilities.ChangeMoneyFormat(Round(stat, value));

    /// <summary>"+2.5%". A plus always means better, also where the value falls.</summary>
    /// <param name="percent">Whole percent.</param>
    public static string FormatBonus(StatType stat, float percent) =>
        Percent.Write(stat.IsLowerBetter() ? -percent : GetGain(stat, percent), "+0.##;-0.##;+0");

    /// <summary>By how many percent a bonus on a stat raises what the player sees of it.</summary>
    public static float GetGain(StatType stat, float percent)
    {
        if (stat != StatType.CritDamageMultiplier)
            return percent;

        // Only a small part of a critical hit is the hero's own, which grows.
        var own = RosterSettings.Read().CritDamageMultiplier;
        return percent * own / (100 * CombatSettings.OfTheGame.CritDamageMultiplier + own);
    }

    /// <summary>"Attack +2.5%", perhaps with the bonus in green.</summary>
    public static string Describe(StatType stat, float percent, bool isColored = true) => LocalizationService.Get(
        stat_bonus_description, LocalizationService.Get(GetLocalizedStat(stat)),
        isColored ? $"<upgrade>{FormatBonus(stat, percent)}</upgrade>" : FormatBonus(stat, percent));
}
