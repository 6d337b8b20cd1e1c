namespace Sproutmere;

/// <summary>What an attack does at once to those it hits.</summary>
/// <param name="procStat">The owner's chance that it works. With Undefined, it always does.</param>
public abstract class Effect(IBattler owner, StatType procStat = StatType.Undefined)
{
    protected IBattler Owner { get; } = owner;

    public bool CanProc() => procStat == StatType.Undefined || Owner?.BattlerStats?.Proc(procStat) == true;

    /// <summary>Hits one target.</summary>
    public void Apply(HealthTarget target)
    {
        if (target.Exists() && CanProc())
            Hit(target, isAoE: false);
    }

    /// <summary>Hits everyone in an area. The chance is rolled once for all of them.</summary>
    public void ApplyAll(IReadOnlyList<HealthTarget> targets)
    {
        if (targets.Count == 0 || !CanProc())
            return;

        for (var i = 0; i < targets.Count; i++)
        {
            if (targets[i].Exists())
                Hit(targets[i], isAoE: true);
        }
    }

    protected abstract void Hit(HealthTarget target, bool isAoE);
}

/// <summary>Deals damage by one of the owner's stats.</summary>
public sealed class DamageEffect(IBattler owner, StatType type = StatType.Attack, float multiplier = 1) : Effect(owner)
{
    protected override void Hit(HealthTarget target, bool isAoE) =>
        BattleCalculator.CalculateBattle(type, multiplier, target, Owner, target.OwnerBattler, isAoE);
}

/// <summary>Pushes fighters away.</summary>
/// <param name="strength">The distance in world units.</param>
/// <param name="origin">The place from which fighters are pushed away.</param>
public sealed class KnockbackEffect(IBattler owner, float strength, Transform origin) : Effect(owner, StatType.Proc_Knockback)
{
    protected override void Hit(HealthTarget target, bool isAoE)
    {
        if (strength <= 0 || target.Soldier is not { UnitAreaState: UnitAreaState.WithinBounds } soldier)
            return;
        if (!soldier.Stats.Proc(StatType.Resist_Knockback))
            soldier.Knockback(origin?.Point ?? soldier.Transform.Point, strength);
    }
}

/// <summary>Stuns fighters for some seconds.</summary>
public sealed class StunEffect(IBattler owner, float duration) : Effect(owner, StatType.Proc_Stun)
{
    protected override void Hit(HealthTarget target, bool isAoE)
    {
        if (duration > 0 && target.Soldier is { } soldier && !soldier.Stats.Proc(StatType.Resist_Stun))
            soldier.Stun(duration);
    }
}
