namespace Sproutmere;

/// <summary>
/// An effect that lasts for some seconds of game time. It ticks at its start and after each tick time, and ends
/// with its last tick. Each fighter needs an instance of its own, which its <see cref="StatusEffectsHandler"/> updates.
/// </summary>
/// <param name="tickTime">Seconds. With 0, it ticks only at its start and at its end.</param>
public abstract class StatusEffect(IBattler owner, StatusEffectType type, StatType procStat, float duration, float tickTime)
{
    private readonly float _secondsPerTick = tickTime == 0 ? duration : tickTime;
    private readonly int _totalTickCount = tickTime == 0 ? 2 : (int)(duration / tickTime + 1e-4f);
    private int _tickCount;
    private float _secondsToTick;
    private bool _forceProc;
    private bool _manualEnd;

    public StatusEffectType StatusType { get; } = type;

    /// <summary>Whether a fighter can have several at once. Otherwise, a new one replaces the old one.</summary>
    public virtual bool Stackable => false;

    protected IBattler Owner { get; } = owner;

    /// <summary>The fighter that has it, from its start to its end.</summary>
    protected SoldierController Target { get; private set; }

    internal bool IsOver => !_manualEnd && _tickCount >= _totalTickCount;

    /// <summary>Rolls the owner's chance. Anyone but a fighter always succeeds.</summary>
    public bool CanProc() => _forceProc || Owner is not SoldierController soldier || soldier.Stats.Proc(procStat);

    public void SetForceProc() => _forceProc = true;

    /// <summary>Makes it last until it is ended from outside, whatever its duration.</summary>
    public void SetManualEnd() => _manualEnd = true;

    /// <summary>A copy that has not started yet, and is neither forced nor endless.</summary>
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

        // A tick that kills the fighter also ends the effect.
        while (_secondsToTick <= 1e-4f && _tickCount < _totalTickCount && Target != null)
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

/// <summary>Deals damage with each tick, by one of the owner's stats.</summary>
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

/// <summary>Weakens attacks.</summary>
public sealed class PoisonEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Poison, StatType.Proc_Poison, duration, tickTime)
{
    private const float DamageReductionRatio = 0.2f;

    protected override void OnBegun() => Target.Stats.AddFactor(StatType.Attack, -DamageReductionRatio);

    protected override void OnEnded() => Target.Stats.AddFactor(StatType.Attack, DamageReductionRatio);
}

/// <summary>Slows movement.</summary>
public sealed class SlowEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Slow, StatType.Proc_Slow, duration, tickTime)
{
    private const float SpeedReductionRatio = 0.2f;

    protected override void OnBegun() => Target.Stats.AddFactor(StatType.MoveSpeed, -SpeedReductionRatio);

    protected override void OnEnded() => Target.Stats.AddFactor(StatType.MoveSpeed, SpeedReductionRatio);
}

/// <summary>Stops the fighter completely.</summary>
public sealed class FreezeEffect(IBattler owner, float duration, float tickTime)
    : StatusEffect(owner, StatusEffectType.Freeze, StatType.Proc_Freeze, duration, tickTime)
{
    protected override void OnBegun() => Target.SetFrozen(true);

    protected override void OnEnded() => Target.SetFrozen(false);
}

/// <summary>Slows movement and attacks.</summary>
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
