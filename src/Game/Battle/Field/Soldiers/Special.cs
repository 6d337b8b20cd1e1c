namespace Sproutmere;

/// <summary>
/// The special attack of a fighter. Usually every few attacks one of them is special; some kinds have other rules. The motion of
/// the fighter says when it hits.
/// </summary>
public abstract class Special : Component
{
    private const float SecondsOfLight = 0.5f;
    private const float UsualRadius = 1.5f;

    private readonly List<HealthTarget> _gathered = new(16);
    private IReadOnlyList<Effect> _effects;
    private TargetingManager _targetingManager;
    private int _attackCount; // since the last special attack
    private int _hitCount; // of the current special attack

    /// <summary>The number of hits in a special attack.</summary>
    public int Hits { get; init; } = 1;

    /// <summary>Whether each hit takes an attack of its own, so that several in a row are special.</summary>
    public bool IsSeries { get; init; }

    /// <summary>The sound of each hit.</summary>
    public AudioType Sound { get; init; }

    /// <summary>Whether a light grows at the weapon when a special attack begins.</summary>
    public bool GathersLight { get; init; }

    /// <summary>Whether the fighter has to wait before it can attack again.</summary>
    public virtual bool IsBusy => IsPlaying && Animator.WillHit;

    protected SoldierController Soldier => field ??= Object.Get<SoldierController>();
    protected SpecialSettings Settings => Soldier.Settings.special;
    protected BattleField Field { get; private set; }
    protected ProjectilePool ProjectilePool { get; private set; }
    protected Animator Animator => Soldier.Figure.Animator;

    /// <summary>The target of the fighter, or null if it can't be hit any more.</summary>
    protected HealthTarget Target => SoldierController.HasValidTarget(Soldier.CurrentTarget) ? Soldier.CurrentTarget : null;

    /// <summary>Whether it belongs to a hero of the highest ranks, whose special attacks do more.</summary>
    protected bool IsDiamond => Soldier is PlayerController { IsDiamond: true };

    /// <summary>Whether no hit of the current special attack has come yet.</summary>
    protected bool IsFirstHit => _hitCount == 0;

    protected float Radius => Soldier.Stats.Scale(StatType.AreaOfEffect, (Settings.Radius ?? UsualRadius) * (IsDiamond ? Settings.DiamondRadiusFactor : 1));

    protected float StunSeconds => Soldier.Stats.Scale(StatType.Value_StunTime, Settings.StunSeconds);

    /// <summary>The centre of the area in front of the fighter. The player's heroes face up the field, all others down.</summary>
    protected Vector2 Ahead => Transform.Point + new Vector2(0, Soldier.PvPEnemy() ? -Settings.Offset : Settings.Offset);

    /// <summary>The effects of a hit. Knockbacks and stuns depend on the fighter's chances.</summary>
    protected IReadOnlyList<Effect> Effects => _effects ??= CreateEffects();

    private bool IsPlaying => Animator.State == "special";

    public void Construct(BattleField field, TargetingManager targetingManager, ProjectilePool projectilePool) =>
        (Field, _targetingManager, ProjectilePool) = (field, targetingManager, projectilePool);

    /// <summary>Starts an attack, which is special if it is time for that.</summary>
    internal virtual void StartAttack()
    {
        if (!IsSeries)
            _hitCount = 0; // a stun may have cut off the last one
        var isSpecial = Settings.Every > 0 && ++_attackCount >= Settings.Every && Begin();
        if (isSpecial && GathersLight)
            GatherLight();
        Animator.Trigger(isSpecial ? "special" : "attack");
    }

    /// <summary>Called when the motion of an attack reaches a hit.</summary>
    internal void OnHitReached()
    {
        if (!IsPlaying)
            Attack();
        else if (CanHit)
            HitNow();
    }

    /// <summary>Moves the fighter in its own way. While it returns true, the fighter neither walks nor attacks by itself.</summary>
    internal virtual bool Move() => false;

    /// <summary>Called in each frame while the fighter is alive and the battle isn't paused.</summary>
    internal virtual void Advance() { }

    internal virtual void OnDamaged(float amount) { }

    internal virtual void OnStunned() { }

    internal virtual void OnKilled() { }

    /// <summary>Called when the death motion of the fighter reaches a hit.</summary>
    internal virtual void LastBlow() { }

    /// <summary>Called at the end of each life of the fighter. Has to stop everything.</summary>
    internal virtual void Reset()
    {
        this.KillTweens();
        (_attackCount, _hitCount) = (0, 0);
    }

    /// <summary>Whether a hit is possible. If not, the next attack is special instead.</summary>
    protected virtual bool CanHit => true;

    /// <summary>Called before the motion of a special attack. If it returns false, the attack is an ordinary one.</summary>
    protected virtual bool Begin() => true;

    /// <param name="hit">The number of the hit within the special attack, from 0.</param>
    protected abstract void Hit(int hit);

    /// <summary>Called when an ordinary attack hits.</summary>
    protected virtual void Attack() => Soldier.TriggerAttack();

    protected virtual IReadOnlyList<Effect> CreateEffects() => CreateEffects(1);

    protected List<Effect> CreateEffects(float damageFactor, Transform origin = null) =>
    [
        new DamageEffect(Soldier, StatType.SpecialAttack, damageFactor),
        new KnockbackEffect(Soldier, Settings.Knockback, origin ?? Transform),
        new StunEffect(Soldier, StunSeconds),
    ];

    /// <summary>Ends the special attack, and counts attacks from 0 again.</summary>
    protected void Finish() => (_attackCount, _hitCount) = (0, 0);

    /// <summary>Creates a shot that points at the target. Without a shot of its own, the special attack uses an ordinary one.</summary>
    protected Projectile Shoot() =>
        Soldier.Shoot(Soldier.GetProjectileTemplate + "-special") ?? Soldier.Shoot(Soldier.GetProjectileTemplate);

    /// <summary>Finds everyone it can hit around a point. The list changes with the next call.</summary>
    protected IReadOnlyList<HealthTarget> Gather(Vector2 center, float radius, bool onlySoldiers = false) =>
        Gather(center, radius, Soldier.TargetLayer, onlySoldiers);

    protected IReadOnlyList<HealthTarget> Gather(Vector2 center, float radius, Layers layer, bool onlySoldiers = false)
    {
        if (onlySoldiers)
            _targetingManager.GetSoldierTargets(center, radius, layer, _gathered);
        else
            _targetingManager.GetTargets(center, radius, layer, _gathered);
        return _gathered;
    }

    /// <summary>Hits everyone around a point, with all effects and status effects.</summary>
    protected void Strike(Vector2 center, float radius) => Strike(Gather(center, radius));

    protected void Strike(IReadOnlyList<HealthTarget> struck)
    {
        Inflict(struck);
        foreach (var effect in Effects)
            effect.ApplyAll(struck);
    }

    /// <summary>Hits a single target, with its own chance of knockbacks and stuns.</summary>
    protected void Strike(HealthTarget struck)
    {
        Inflict(struck);
        foreach (var effect in Effects)
            effect.Apply(struck);
    }

    /// <summary>Burns, poisons or freezes everyone, as the settings say. This always succeeds.</summary>
    protected void Inflict(IReadOnlyList<HealthTarget> struck)
    {
        for (var i = 0; i < struck.Count; i++)
            Inflict(struck[i]);
    }

    protected void Inflict(HealthTarget struck)
    {
        var burnSeconds = IsDiamond ? MathF.Max(Settings.BurnSeconds, Settings.DiamondBurnSeconds) : Settings.BurnSeconds;
        if (burnSeconds > 0)
        {
            Force(struck, new BurningEffect(Soldier, burnSeconds, Settings.BurnTick, StatType.SpecialBurnDamage));
            if (struck.Kind != TargetKind.Fighter)
                Burning.Light(struck, burnSeconds, Settings.BurnTick);
        }

        if (Settings.PoisonSeconds > 0)
            Force(struck, new PoisonEffect(Soldier, Settings.PoisonSeconds, 0));
        if (Settings.FreezeSeconds > 0)
            Force(struck, new FreezeEffect(Soldier, Settings.FreezeSeconds, 0));
    }

    /// <summary>Plays an effect in the size of an area.</summary>
    /// <param name="effect">Made for a radius of one world unit.</param>
    protected Particles Burst(string effect, Vector2 point, float radius)
    {
        var burst = Field.Play(effect, point);
        burst.Transform.LocalScale = new(radius);
        return burst;
    }

    protected void PlaySound(AudioType sound) => AudioManager.Instance.PlaySound(sound);

    /// <summary>Shakes the camera, for enemies with heavy attacks.</summary>
    protected void Shake(bool isSpecial = true) => (Soldier as EnemyController)?.Shake(isSpecial);

    /// <summary>Brings another enemy into the fight, if this one has any to call.</summary>
    protected void Call(Vector2 point) => ((EnemyController)Soldier).CallTo(point);

    // Plants and farms have no status effects.
    private static void Force(HealthTarget struck, StatusEffect effect)
    {
        effect.SetForceProc();
        struck.Soldier?.StatusEffects.AddEffect(effect);
    }

    // It moves with the weapon.
    private void GatherLight()
    {
        var light = Field.Play("charge", Soldier.Muzzle);
        this.Animate(0, 1, SecondsOfLight, _ => light.Transform.Point = Soldier.Muzzle);
    }

    private void HitNow()
    {
        var hit = _hitCount++;
        if (_hitCount >= Hits)
            Finish();
        if (Sound != AudioType.Undefined)
            PlaySound(Sound);
        Hit(hit);
    }
}
