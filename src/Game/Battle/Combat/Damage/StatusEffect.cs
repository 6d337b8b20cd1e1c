namespace Sproutmere;

/// <summary>
/// A condition that holds a fighter for some seconds of game time. It ticks when it begins and after each tick time, and ends
/// with its last tick. Each victim gets one of its own; the <see cref="StatusEffectsHandler"/> lets it run.
/// </summary>
/// <param name="tickTime">Seconds. With 0 it ticks at its beginning and at its end.</param>
public abstract class StatusEffect(IBattler owner, StatusEffectType type, StatType procStat, float duration, float tickTime)
{
    private readonly float _secondsPerTick = tickTime == 0 ? duration : tickTime;
    private readonly int _totalTickCount = tickTime == 0 ? 2 : (int)(duration / tickTime + 1e-4f);
    private int _tickCount;
    private float _secondsToTick;
    private bool _forceProc;
    private bool _manualEnd;

    public StatusEffectType StatusType { get; } = type;

    /// <summary>Whether several may run side by side. Otherwise a new one takes the place of the old one.</summary>
    public virtual bool Stackable => false;

    protected IBattler Owner { get; } = owner;

    /// <summary>Whom it holds, from its beginning to its end.</summary>
    protected SoldierController Target { get; private set; }

    internal bool IsOver => !_manualEnd && _tickCount >= _totalTickCount;

    /// <summary>Rolls the owner's chance. Farms, plants and sprinklers need none.</summary>
    public bool CanProc() => _forceProc || Owner is not SoldierController soldier || soldier.Stats.Proc(procStat);

    public void SetForceProc() => _forceProc = true;

    /// <summary>It holds until somebody ends it, however long it was made for.</summary>
    public void SetManualEnd() => _manualEnd = true;

    /// <summary>A new one of the same kind, which has not begun and is not forced on anybody.</summary>
    public StatusEffect Clone()
    {
        var copy = (StatusEffect)MemberwiseClone();
        (copy._tickCount, copy._forceProc, copy._manualEnd) = (0, false, false);
        return copy;
    }

    internal void Begin(SoldierController soldier)
    {
        Target = soldier;
        _secondsToTick = _secondsPerTick;
        OnBegun();
        Tick();
    }

    internal void Step(float seconds)
    {
        _secondsToTick -= seconds;
        while (_secondsToTick <= 1e-4f && _tickCount < _totalTickCount && Target != null) // a tick may be the fighter's end, and so its own
        {
            _secondsToTick += _secondsPerTick;
            Tick();
        }
    }

    internal void End()
    {
        OnEnded();
        Target = null;
    }

    protected virtual void OnBegun() { }

    protected virtual void OnTicked() { }

    protected virtual void OnEnded() { }

    private void Tick()
    {
        _tickCount++;
        OnTicked();
    }
}

[Flags]
public enum StatusEffectType
{
    None = 0,
    Burning = 1,
    Poison = 2,
    Slow = 4,
    Freeze = 8,
    Frost = 16,
}

/// <summary>Hurts with each tick by one of the owner's stats.</summary>
public sealed class BurningEffect(IBattler owner, float duration, float tickTime, StatType burnStatType)
    : StatusEffect(owner, StatusEffectType.Burning, StatType.Proc_Burning, duration, tickTime)
{
    public override bool Stackable => true;

    protected override void OnTicked()
    {
        var health = Target.HealthTarget;
        BattleCalculator.CalculateBattle(burnStatType, 1, health, Owner, health.OwnerBattler, isAoE: false);
    }
}

/// <summary>Weakens the blows.</summary>
public sealed class PoisonEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Poison, StatType.Proc_Poison, duration, tickTime)
{
    private const float DamageReductionRatio = 0.2f;

    protected override void OnBegun() => Target.Stats.AddFactor(StatType.Attack, -DamageReductionRatio);

    protected override void OnEnded() => Target.Stats.AddFactor(StatType.Attack, DamageReductionRatio);
}

/// <summary>Slows the steps.</summary>
public sealed class SlowEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Slow, StatType.Proc_Slow, duration, tickTime)
{
    private const float SpeedReductionRatio = 0.2f;

    protected override void OnBegun() => Target.Stats.AddFactor(StatType.MoveSpeed, -SpeedReductionRatio);

    protected override void OnEnded() => Target.Stats.AddFactor(StatType.MoveSpeed, SpeedReductionRatio);
}

/// <summary>Locks the fighter in ice: it neither moves nor fights.</summary>
public sealed class FreezeEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Freeze, StatType.Proc_Freeze, duration, tickTime)
{
    protected override void OnBegun() => Target.SetFrozen(true);

    protected override void OnEnded() => Target.SetFrozen(false);
}

/// <summary>Slows steps and blows.</summary>
public sealed class FrostEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Frost, StatType.Proc_Frost, duration, tickTime)
{
    private const float SpeedReductionRatio = 0.2f;
    private const float AttackSpeedReductionRatio = 0.2f;

    protected override void OnBegun()
    {
        Target.Stats.AddFactor(StatType.MoveSpeed, -SpeedReductionRatio);
        Target.Stats.AddFactor(StatType.AttackSpeed, AttackSpeedReductionRatio);
    }

    protected override void OnEnded()
    {
        Target.Stats.AddFactor(StatType.MoveSpeed, SpeedReductionRatio);
        Target.Stats.AddFactor(StatType.AttackSpeed, -AttackSpeedReductionRatio);
    }
}
