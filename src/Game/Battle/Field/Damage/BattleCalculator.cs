namespace Sproutmere;

/// <summary>Calculates all damage and healing from the stats of both sides.</summary>
public static class BattleCalculator
{
    /// <summary>Hits a target with the strength of one of the attacker's stats.</summary>
    /// <param name="isAoE">Whether the attack hits an area.</param>
    public static void CalculateBattle(
        StatType type, float multiplier, HealthTarget target, IBattler attacker, IBattler defender, bool isAoE)
    {
        if (attacker == null || defender == null)
            return;

        var stats = attacker.BattlerStats;
        var value = stats.GetCurrentValue(type) * multiplier;
        if (value <= 0)
            return;

        if (defender.BattlerStats is { } defence)
        {
            if (!defender.PvPEnemy())
                value *= 1 - Reduction(defence, attacker.Boss());
            if (!attacker.PvPEnemy() && defender.Boss())
                value *= 1 + stats.GetDividedCurrentValue(StatType.BossDamageMultiplier);
            if (!attacker.PvPEnemy() && isAoE)
                value *= 1 + stats.GetDividedCurrentValue(StatType.AoEDamageMultiplier);
        }

        var isCritical = GameLoop.Current.Random.Chance(stats.GetDividedCurrentValue(StatType.CritChance));
        if (isCritical)
            value *= CombatSettings.OfTheGame.CritDamageMultiplier + stats.GetDividedCurrentValue(StatType.CritDamageMultiplier);
        target.TakeDamage(new(value, attacker, defender, isCritical));
    }

    /// <summary>Heals a target with the strength of one of the healer's stats.</summary>
    public static void CalculateHeal(StatType stat, HealthTarget target, IBattler attacker, IBattler defender, float multiplier)
    {
        var value = attacker.BattlerStats.GetCurrentValue(stat);
        if (!defender.IsBase() && !defender.PvPEnemy())
            value *= 1 + defender.BattlerStats.GetDividedCurrentValue(StatType.HealingReceivedMultiplier);
        target.Heal(value * multiplier);
    }

    private static float Reduction(StatsController defence, bool isFromBoss)
    {
        var reduction = defence.GetDividedCurrentValue(StatType.DamageReduction);
        return isFromBoss ? reduction + defence.GetDividedCurrentValue(StatType.BossDamageReduction) : reduction;
    }
}
