namespace Sproutmere;

/// <summary>How a fighter finds a target and attacks it.</summary>
partial class SoldierController
{
    private const float StandingSeconds = 0.4f; // between its last step and an attack
    private const float Leeway = 0.15f; // world units that elbows may push a fighter who stands out of reach, before he takes a step

    private readonly List<Effect> _effects = [];
    private readonly List<StatusEffect> _statusEffects = [];
    private readonly List<HealthTarget> _struck = new(16);
    private readonly IntervalChecker _attackDelayInterval = new(StandingSeconds);
    private IntervalChecker _attackInterval = new(0);
    private HealthTarget _currentTarget;

    /// <summary>The sides that it attacks.</summary>
    public Layers TargetLayer { get; protected set; }

    internal HealthTarget CurrentTarget { get => _currentTarget; set => _currentTarget = value; }

    /// <summary>The effects of its ordinary attacks, each of which depends on its chance.</summary>
    internal IReadOnlyList<Effect> Effects => _effects;

    /// <inheritdoc cref="Effects"/>
    internal IReadOnlyList<StatusEffect> StatusEffectTemplates => _statusEffects;

    /// <summary>The point of the world where its shots start.</summary>
    internal Vector2 Muzzle => Figure.Rig.Muzzle;

    /// <summary>How far a special hits that has begun, in world units: elbows may have pushed the fighter meanwhile.</summary>
    internal float FarthestReach => Stats.GetCurrentValue(StatType.Range) + Leeway;

    /// <summary>The name of its shots in content/data/projectiles.json.</summary>
    protected internal virtual string GetProjectileTemplate => Settings.projectileTemplate ?? Settings.path;

    protected bool CanAttack => _attackDelayInterval.IsReady() && _attackInterval.IsReady() && Special is not { IsBusy: true };

    internal static bool HasValidTarget(HealthTarget target) => target.Exists() && target.IsValid;

    protected abstract HealthTarget FindTarget();

    protected virtual void TargetMissingUpdate() => HoldPosition();

    protected virtual void TargetUpdate()
    {
        if (!Reaches(_currentTarget))
            MoveToTarget();
        else
        {
            HoldPosition();
            if (CanAttack)
                AttackToTarget();
        }
    }

    /// <summary>Starts the motion of an attack, which says when it hits.</summary>
    protected void AttackToTarget()
    {
        HoldPosition();
        _attackInterval.Repeat(Stats.GetCurrentValue(StatType.AttackSpeed));
        if (Special != null)
            Special.StartAttack();
        else
            Animator.Trigger("attack");
    }

    /// <summary>Called when the motion of an ordinary attack reaches its hit.</summary>
    internal virtual void TriggerAttack()
    {
        if (Settings.attackType == AttackType.Melee)
            MeleeAttack();
        else if (Settings.attackType == AttackType.Ranged)
            RangedAttack();
    }

    private void MeleeAttack()
    {
        Figure.ShowStroke(_field);
        if (!HasValidTarget(_currentTarget) || !Reaches(_currentTarget))
            return;

        FindStruck();
        for (var i = 0; i < _struck.Count; i++)
            _field.Play(Settings.meleeHitParticle, _struck[i].Centre);
        PlaySound(AudioType.MeleeHit);
        Strike(_struck, _effects, _statusEffects);
    }

    private void RangedAttack()
    {
        if (HasValidTarget(_currentTarget) && Shoot(GetProjectileTemplate) is { } shot)
        {
            shot.AddEffects(_effects);
            shot.AddStatusEffects(_statusEffects);
            if (Settings.guided)
                shot.SetGuided(_currentTarget, Transform.Up);
            if (Settings.areaOfEffect)
                shot.SetAreaOfEffect(Stats.GetCurrentValue(StatType.AreaOfEffect));
            shot.Fire(TargetLayer, Settings.projectileSpeed);
        }
    }

    /// <summary>Creates a shot that points from the weapon to the target. The caller adds effects and fires it.</summary>
    internal Projectile Shoot(string template)
    {
        var shot = _projectilePool.Pop(this, template);
        if (shot == null)
            return null;

        var muzzle = Muzzle;
        shot.Transform.Point = muzzle;
        shot.Transform.Up = _currentTarget.Centre - muzzle;
        return shot;
    }

    /// <summary>Applies effects to everyone who was hit by an attack on an area.</summary>
    internal static void Strike(
        IReadOnlyList<HealthTarget> struck, IReadOnlyList<Effect> effects, IReadOnlyList<StatusEffect> statusEffects)
    {
        for (var i = 0; i < effects.Count; i++)
            effects[i].ApplyAll(struck);
        for (var i = 0; i < struck.Count && statusEffects.Count > 0; i++)
            struck[i].Soldier?.StatusEffects.AddCopies(statusEffects);
    }

    internal float DistanceTo(HealthTarget target) => target.DistanceTo(Transform.Point);

    /// <summary>Whether it can attack from where it is: who stands lets his foe get a little farther.</summary>
    internal bool Reaches(HealthTarget target) => DistanceTo(target) <= (IsWalking ? Stats.GetCurrentValue(StatType.Range) : FarthestReach);

    private void SetUpEffects()
    {
        _effects.Clear();
        _effects.Add(new DamageEffect(this));
        Add(_effects, StatType.Proc_Knockback, StatType.Value_KnockbackPower, power => new KnockbackEffect(this, power, Transform));
        Add(_effects, StatType.Proc_Stun, StatType.Value_StunTime, seconds => new StunEffect(this, seconds));

        _statusEffects.Clear();
        Add(_statusEffects, StatType.Proc_Burning, StatType.Value_BurnTime,
            seconds => new BurningEffect(this, seconds, 0.25f, StatType.Value_BurnDamage));
        Add(_statusEffects, StatType.Proc_Poison, StatType.Value_PoisonTime, seconds => new PoisonEffect(this, seconds, 0));
        Add(_statusEffects, StatType.Proc_Slow, StatType.Value_SlowTime, seconds => new SlowEffect(this, seconds, 0));
        Add(_statusEffects, StatType.Proc_Freeze, StatType.Value_FreezeTime, seconds => new FreezeEffect(this, seconds, 0));
        Add(_statusEffects, StatType.Proc_Frost, StatType.Value_FrostTime, seconds => new FrostEffect(this, seconds, 0));

        // Even a chance of 0 succeeds now and then, so effects without a chance are left out.
        void Add<T>(List<T> effects, StatType chance, StatType value, Func<float, T> make)
        {
            if (Stats.GetCurrentValue(chance) > 0 && Stats.GetCurrentValue(value) is > 0 and var amount)
                effects.Add(make(amount));
        }
    }

    private void Think()
    {
        _currentTarget = FindTarget();
        if (_currentTarget == null)
        {
            TargetMissingUpdate();
            return;
        }

        LookUpdate();
        if (Special?.Move() != true)
            TargetUpdate();
    }

    private void FindStruck()
    {
        _struck.Clear();
        if (Settings.areaOfEffect)
        {
            TargetingManager.GetTargets(
                _currentTarget.Transform.Point, Stats.GetCurrentValue(StatType.AreaOfEffect), TargetLayer, _struck);
            for (var i = _struck.Count - 1; i >= 0; i--)
            {
                var isInReach = _struck[i].Kind == TargetKind.Fighter
                    ? Settings.canHitAir || _struck[i].Soldier?.Settings.isFlying != true
                    : Settings.hitsBaseAndPlants;
                if (!isInReach)
                    _struck.RemoveAt(i);
            }
        }

        if (_struck.Count == 0)
            _struck.Add(_currentTarget);
    }

    private void OnHitReached()
    {
        if (_field.IsPaused)
            return;

        if (HealthTarget.IsDead)
            Special?.LastBlow();
        else if (Special != null)
            Special.OnHitReached();
        else
            TriggerAttack();
    }
}
