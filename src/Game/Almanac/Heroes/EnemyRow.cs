using static Sproutmere.StatType;

namespace Sproutmere;

/// <summary>An enemy as designers write it: a row of "data/enemies.csv" stands for all its levels.</summary>
internal sealed record EnemyRow
{
    [RowKey] public SoldierType Type { get; init; }
    public EnemyMainRole Role { get; init; }
    public Tier Tier { get; init; }
    public AttackType AttackType { get; init; }
    [AtLeast(0)] public int RewardExp { get; init; }
    public bool AreaOfEffect { get; init; }
    public bool CanHitAir { get; init; } = true;
    public bool HitsBaseAndPlants { get; init; } = true;
    public string MeleeHitParticle { get; init; } = SoldierSettings.UsualHit;
    public bool IsFlying { get; init; }
    public TargetIgnorance Ignorance { get; init; }
    public string Projectile { get; init; }
    [AtLeast(0)] public float ProjectileSpeed { get; init; }
    public bool Guided { get; init; }
    public float ShakeIntensity { get; init; }
    public float ShakeDuration { get; init; }
    public float SpecialShakeIntensity { get; init; } = 0.5f;
    public float SpecialShakeDuration { get; init; } = 0.15f;

    public AudioType EngineSound { get; init; }
    public IReadOnlyList<AudioType> StepSounds { get; init; } = [];

    /// <summary>At level 1.</summary>
    public IReadOnlyDictionary<StatType, float> Stats { get; init; } = new Dictionary<StatType, float>();

    public SpecialSettings Special { get; init; } = new();

    /// <summary>The enemies that it calls for help.</summary>
    public IReadOnlyList<SoldierType> Calls { get; init; } = [];

    public EnemySettings ToSettings(RosterSettings roster) => new()
    {
        type = Type,
        path = Type.Figure(),
        attackType = AttackType,
        areaOfEffect = AreaOfEffect,
        isFlying = IsFlying,
        canHitAir = CanHitAir,
        hitsBaseAndPlants = HitsBaseAndPlants,
        meleeHitParticle = MeleeHitParticle,
        ignorance = Ignorance,
        projectileTemplate = Projectile,
        projectileSpeed = ProjectileSpeed,
        guided = Guided,
        enemyMainRole = Role,
        enemyTier = Tier,
        rewardExp = RewardExp,
        camShakeIntensity = ShakeIntensity,
        camShakeDuration = ShakeDuration,
        camShakeSpecialIntensity = SpecialShakeIntensity,
        camShakeSpecialDuration = SpecialShakeDuration,
        engineSound = EngineSound,
        stepSounds = StepSounds,
        stats = StatGrowth.Grow(Stats, roster.MaxEnemyLevel, (stat, level) => stat switch
        {
            Health or Attack or SpecialAttack or SpecialBurnDamage or HealingDone => MathF.Pow(roster.EnemyPerLevel, level),
            _ => 1,
        }),
        special = Special,
        calls = Calls,
    };
}
