namespace Sproutmere;

/// <summary>
/// The health of anything that can be hit: fighters, plants, farms. While its object is active, others find it through the
/// <see cref="TargetingManager"/>.
/// </summary>
public sealed class HealthTarget : Component
{
    public const float UsualHeight = 0.6f; // world units

    private TargetingManager _targetingManager;
    private bool _hasShield;
    private bool _isImmune;

    /// <summary>Called with the last attacker, or null.</summary>
    public event Action<IBattler> OnDeath;

    public event Action<float> OnDamaged;

    /// <summary>The amount is negative if the healing came as negative damage.</summary>
    public event Action<float> OnHealed;

    /// <summary>Called with the difference, which is negative after damage.</summary>
    public event Action<float> OnHealthChanged;

    public IBattler OwnerBattler { get; private set; }

    /// <summary>What it is to those who choose whom to attack.</summary>
    public TargetKind Kind { get; init; }

    /// <summary>The fighter it belongs to; null for plants, farms, and fighters that a mode steers in its own way.</summary>
    public SoldierController Soldier { get; private set; }

    /// <summary>The side it is on.</summary>
    public Layers Layer { get; set; }

    /// <summary>How much its radius exceeds that of an ordinary fighter, in world units. Attacks reach it that much earlier.</summary>
    public float Bulk { get; set; }

    /// <summary>The height above the ground at which it is hit, in world units.</summary>
    public float Height { get; set; } = UsualHeight;

    /// <summary>False for what can't be attacked at the moment, such as a farm in ruins or a plant under a rock.</summary>
    public bool IsTargetable { get; set; } = true;

    /// <summary>Whether it can be hit now.</summary>
    public bool IsValid => !IsDead && IsTargetable && Object.ActiveInTree;

    public Vector2 Centre => Transform.Point + new Vector2(0, Height);

    public float CurrentHealth { get; private set; }
    public float MaxHealth { get; private set; }
    public bool IsDead { get; private set; }
    public float HealthRatio => CurrentHealth / MaxHealth;
    public DamageInfo LastDamageInfo { get; private set; }
    public IBattler LastAttacker { get; private set; }

    /// <summary>Shows the health from the first change on. May be null.</summary>
    public BarFill HealthFill { get; init; }

    /// <summary>The distance from a point to its edge, in world units.</summary>
    public float DistanceTo(Vector2 point) => MathF.Max(0, Vector2.Distance(Transform.Point, point) - Bulk);

    /// <summary>The nearest point on its edge, as seen from another point.</summary>
    public Vector2 NearestPoint(Vector2 point)
    {
        var distance = Vector2.Distance(Transform.Point, point);
        return distance > Bulk ? Vector2.Lerp(Transform.Point, point, Bulk / distance) : point;
    }

    /// <summary>The place of the health bar in the world, where damage numbers appear.</summary>
    public Vector2 GetBarfillPosition() => (HealthFill?.Transform ?? Transform).Point;

    public void Construct(TargetingManager targetingManager = null) => _targetingManager = targetingManager;

    public void SetBattler(IBattler owner)
    {
        OwnerBattler = owner;
        Soldier = owner as SoldierController;
    }

    /// <summary>With a shield, damage and healing only fire their events, and the health stays.</summary>
    public void SetShieldStatus(bool hasShield) => _hasShield = hasShield;

    public void SetImmune(bool isImmune) => _isImmune = isImmune;

    public void TakeDamage(DamageInfo info)
    {
        if (IsDead || _isImmune)
            return;

        LastDamageInfo = info;
        LastAttacker = info.Attacker ?? LastAttacker;
        Suffer(info.Amount);
    }

    public void TakeDamage(float amount, IBattler attacker) => TakeDamage(new(amount, attacker, OwnerBattler, false));

    /// <summary>Deals damage that has no attacker.</summary>
    public void ForceDamage(float amount)
    {
        if (!IsDead && !_isImmune)
            Suffer(amount);
    }

    public void Heal(float amount)
    {
        if (IsDead || _isImmune)
            return;

        OnHealed?.Invoke(amount);
        Change(amount);
        UpdateVisuals();
    }

    /// <summary>Brings it to life with this maximum, and full health.</summary>
    public void SetHealth(float health)
    {
        MaxHealth = health;
        ResetHealth();
    }

    public void SetMax(float max)
    {
        MaxHealth = max;
        UpdateVisuals();
    }

    /// <summary>Sets the health directly, without the events of damage or death.</summary>
    public void LoadHealth(float health)
    {
        CurrentHealth = health;
        IsDead = health <= 0;
        if (health > 0 && health != MaxHealth)
            ShowBar(true);
        UpdateVisuals();
    }

    public void ResetHealth()
    {
        CurrentHealth = MaxHealth;
        IsDead = false;
        HealthFill?.SetFill(1, animate: false);
        ShowBar(false);
    }

    protected override void OnCreated() => ShowBar(false);

    protected override void OnEnabled() => _targetingManager?.Register(this);

    protected override void OnDisabled() => _targetingManager?.Unregister(this);

    private void Suffer(float amount)
    {
        if (amount > 0)
            OnDamaged?.Invoke(amount);
        else if (amount < 0)
            OnHealed?.Invoke(amount);

        Change(-amount);
        if (CurrentHealth <= 0 && !IsDead)
            Die();
        UpdateVisuals();
    }

    private void Change(float amount)
    {
        if (_hasShield)
            return;

        var before = CurrentHealth;
        CurrentHealth = Math.Clamp(before + amount, 0, MaxHealth);
        ShowBar(true);
        OnHealthChanged?.Invoke(CurrentHealth - before);
    }

    private void Die()
    {
        IsDead = true;
        ShowBar(false);
        if (Kind == TargetKind.Fighter && Layer == Layers.ENEMY)
            TobLogger.LogAlways($"Health Zeroed: {Object.Name}", "TakeDamage");
        OnDeath?.Invoke(LastAttacker);
    }

    private void UpdateVisuals() => HealthFill?.SetFill(HealthRatio);

    private void ShowBar(bool isShown)
    {
        if (HealthFill != null)
            HealthFill.Object.Active = isShown;
    }
}

public enum TargetKind
{
    Fighter,
    Plant,
    Farm,
}
