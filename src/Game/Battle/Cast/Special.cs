namespace Sproutmere;

/// <summary>
/// What a fighter can do besides its ordinary blows. By itself every few attacks one is special; kinds with another way override
/// when and how. It lies on the fighter, whose motions say when it hits.
/// </summary>
public abstract class Special : Component
{
    private const float SecondsOfLight = 0.5f;

    private readonly List<HealthTarget> _gathered = new(16);
    private IReadOnlyList<Effect> _effects;
    private TargetingManager _targetingManager;
    private AudioManager _audioManager;
    private int _attackCount; // since the last special one
    private int _hitCount; // of the special one under way

    /// <summary>So many hits make one special attack, in one motion or in attacks that follow each other.</summary>
    public int Hits { get; init; } = 1;

    /// <summary>What is heard with each hit.</summary>
    public AudioType Sound { get; init; }

    /// <summary>While it is at it, its fighter begins no other attack.</summary>
    public virtual bool IsBusy => IsPlaying && Animator.WillHit;

    protected SoldierController Soldier => field ??= Object.Get<SoldierController>();
    protected SpecialSettings Settings => Soldier.Settings.special;
    protected BattleField Field { get; private set; }
    protected ProjectilePool ProjectilePool { get; private set; }
    protected Animator Animator => Soldier.Figure.Animator;

    /// <summary>Whom its fighter attacks, if that can still be hit.</summary>
    protected HealthTarget Target => SoldierController.HasValidTarget(Soldier.CurrentTarget) ? Soldier.CurrentTarget : null;

    /// <summary>Heroes of the highest ranks do more.</summary>
    protected bool IsDiamond => Soldier is PlayerController { IsDiamond: true };

    protected float Radius => Settings.Radius * (IsDiamond ? Settings.DiamondRadiusFactor : 1);

    /// <summary>The middle of what lies before the fighter: heroes look up the field, enemies down.</summary>
    protected Vector2 Ahead => Transform.Point + new Vector2(0, Settings.Offset);

    /// <summary>What a hit does. The owner's chances decide about pushes and stuns.</summary>
    protected IReadOnlyList<Effect> Effects => _effects ??= CreateEffects();

    private bool IsPlaying => Animator.State == "special";

    public void Construct(BattleField field, TargetingManager targetingManager, ProjectilePool projectilePool, AudioManager audioManager) =>
        (Field, _targetingManager, ProjectilePool, _audioManager) = (field, targetingManager, projectilePool, audioManager);

    /// <summary>Begins an attack, special if it is time for one.</summary>
    internal virtual void StartAttack()
    {
        var isSpecial = Settings.Every > 0 && ++_attackCount >= Settings.Every && Begin();
        Animator.Trigger(isSpecial ? "special" : "attack");
    }

    /// <summary>The motion of an attack reaches a hit.</summary>
    internal void OnHitReached()
    {
        if (!IsPlaying)
            Attack();
        else if (CanHit)
            HitNow();
    }

    /// <summary>Takes over the way to the target, as long as it says so.</summary>
    internal virtual bool Move() => false;

    /// <summary>Each frame in which its fighter may act.</summary>
    internal virtual void Advance() { }

    internal virtual void OnDamaged(float amount) { }

    internal virtual void OnStunned() { }

    internal virtual void OnKilled() { }

    /// <summary>The falling fighter reaches a hit of its last motion.</summary>
    internal virtual void LastBlow() { }

    /// <summary>A life is over: nothing of it may last.</summary>
    internal virtual void Reset()
    {
        this.KillTweens();
        (_attackCount, _hitCount) = (0, 0);
    }

    /// <summary>An attack that was lost because nobody could be hit comes again with the next one.</summary>
    protected virtual bool CanHit => true;

    /// <summary>The special motion is about to start. If it can't, an ordinary one does.</summary>
    protected virtual bool Begin() => true;

    /// <param name="hit">0 for the first of a special attack with several.</param>
    protected abstract void Hit(int hit);

    /// <summary>An ordinary blow or shot.</summary>
    protected virtual void Attack() => Soldier.TriggerAttack();

    protected virtual IReadOnlyList<Effect> CreateEffects() => CreateEffects(1);

    protected List<Effect> CreateEffects(float damageFactor, Transform origin = null) =>
    [
        new DamageEffect(Soldier, StatType.SpecialAttack, damageFactor),
        new KnockbackEffect(Soldier, Settings.Knockback, origin ?? Transform),
        new StunEffect(Soldier, Settings.StunSeconds),
    ];

    /// <summary>Ends the special attack under way; the fighter counts anew.</summary>
    protected void Finish() => (_attackCount, _hitCount) = (0, 0);

    /// <summary>Takes the shot of its special attack, or an ordinary one if it has no other, and points it at the target.</summary>
    protected Projectile Shoot() =>
        Soldier.Shoot(Soldier.GetProjectileTemplate + "-special") ?? Soldier.Shoot(Soldier.GetProjectileTemplate);

    /// <summary>Everyone it could hit around a point. Good until the next call.</summary>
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

    /// <summary>Hits everyone around a point at once, with the conditions that the table names.</summary>
    protected void Strike(Vector2 center, float radius) => Strike(Gather(center, radius));

    protected void Strike(IReadOnlyList<HealthTarget> struck)
    {
        Inflict(struck);
        foreach (var effect in Effects)
            effect.ApplyAll(struck);
    }

    /// <summary>The same for a single target, which has its own luck with pushes and stuns.</summary>
    protected void Strike(HealthTarget struck)
    {
        Inflict(struck);
        foreach (var effect in Effects)
            effect.Apply(struck);
    }

    /// <summary>Lets all burn, poison or freeze as the table says, whatever the chances say.</summary>
    protected void Inflict(IReadOnlyList<HealthTarget> struck)
    {
        for (var i = 0; i < struck.Count; i++)
            Inflict(struck[i]);
    }

    protected void Inflict(HealthTarget struck)
    {
        var burnSeconds = IsDiamond ? MathF.Max(Settings.BurnSeconds, Settings.DiamondBurnSeconds) : Settings.BurnSeconds;
        if (burnSeconds > 0)
            Force(struck, new BurningEffect(Soldier, burnSeconds, Settings.BurnTick, StatType.SpecialBurnDamage));
        if (Settings.PoisonSeconds > 0)
            Force(struck, new PoisonEffect(Soldier, Settings.PoisonSeconds, 0));
        if (Settings.FreezeSeconds > 0)
            Force(struck, new FreezeEffect(Soldier, Settings.FreezeSeconds, 0));
    }

    /// <summary>Plays an effect as large as the area it stands for.</summary>
    /// <param name="effect">Painted for a radius of one world unit.</param>
    protected Particles Burst(string effect, Vector2 point, float radius)
    {
        var burst = Field.Play(effect, point);
        burst.Transform.LocalScale = new(radius);
        return burst;
    }

    /// <summary>Lets light gather at the weapon, wherever that goes.</summary>
    protected void GatherLight()
    {
        var light = Field.Play("charge", Soldier.Muzzle);
        this.Animate(0, 1, SecondsOfLight, _ => light.Transform.Point = Soldier.Muzzle);
    }

    protected void PlaySound(AudioType sound) => _audioManager.PlaySound(sound);

    /// <summary>Shakes the camera as the blows of this enemy do. Heroes don't shake it.</summary>
    protected void Shake(bool isSpecial = true) => (Soldier as EnemyController)?.Shake(isSpecial);

    /// <summary>Brings another enemy into the fight, if this one has any to call.</summary>
    protected void Call(Vector2 point) => ((EnemyController)Soldier).CallTo(point);

    // Plants and farms feel nothing.
    private static void Force(HealthTarget struck, StatusEffect effect)
    {
        effect.SetForceProc();
        struck.Soldier?.StatusEffects.AddEffect(effect);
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
