using System.Runtime.CompilerServices;

namespace Sproutmere;

/// <summary>
/// What makes a kind of fighter: a hero of one rank, or an enemy. A changed copy (<c>settings with { rank = 3 }</c>) is another
/// kind, even if it is equal in everything, and gets fighters of its own.
/// </summary>
public record SoldierSettings
{
    public SoldierType type { get; init; }

    /// <summary>A hero's merge rank, from 1 on.</summary>
    public int rank { get; init; }

    /// <summary>The figure that shows it, from content/art/rig.</summary>
    public string path { get; init; }

    public AttackType attackType { get; init; }

    /// <summary>Its blows and shots hit everyone around the one they are meant for.</summary>
    public bool areaOfEffect { get; init; }

    public bool isFlying { get; init; }
    public bool canHitAir { get; init; }

    /// <summary>Blows that hit an area also damage bases and plants in it.</summary>
    public bool hitsBaseAndPlants { get; init; }

    /// <summary>Whom it walks past.</summary>
    public TargetIgnorance ignorance { get; init; }

    /// <summary>The effect of a blow that lands, from content/effects.</summary>
    public string meleeHitParticle { get; init; } = "hit";

    /// <summary>What it shoots, from content/data/projectiles.json.</summary>
    public string projectileTemplate { get; init; }

    /// <summary>World units a second.</summary>
    public float projectileSpeed { get; init; }

    /// <summary>Its shots follow their target.</summary>
    public bool guided { get; init; }

    public StatsContainer stats { get; init; } = new();

    public SpecialSettings special { get; init; } = new();

    public virtual bool Equals(SoldierSettings other) => ReferenceEquals(this, other);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}

/// <summary>What an enemy has besides.</summary>
public record EnemySettings : SoldierSettings
{
    public EnemyMainRole enemyMainRole { get; init; }
    public Tier enemyTier { get; init; }

    /// <summary>Whom it calls into the fight.</summary>
    public IReadOnlyList<SoldierType> calls { get; init; } = [];

    /// <summary>Run experience for whoever beats it.</summary>
    public int rewardExp { get; init; }

    /// <summary>What is heard as long as it is active.</summary>
    public AudioType engineSound { get; init; }

    /// <summary>One for each foot, of those whose steps are heard.</summary>
    public IReadOnlyList<AudioType> stepSounds { get; init; } = [];

    // How its heavy blows shake the camera
    public float camShakeDuration { get; init; } = 0.2f; // seconds
    public float camShakeIntensity { get; init; } = 1;
    public float camShakeSpecialDuration { get; init; } = 0.2f; // seconds
    public float camShakeSpecialIntensity { get; init; } = 1;

    public bool IsBoss() => enemyMainRole == EnemyMainRole.Boss;
}

public enum AttackType
{
    Undefined = -1,
    Melee = 0,
    Ranged = 2,
}

[Flags]
public enum TargetIgnorance
{
    None = 0,
    Soldiers = 1,
    Plants = 2,
    All = -1,
}

public enum SoldierClass
{
    Undefined = 0,
    Tank = 1,
    DPS = 2,
    Support = 3,
}

public enum EnemyMainRole
{
    Undefined = 0,
    Tank = 1,
    DPS = 2,
    Support = 3,
    Boss = 4,
    Other = 5,
}
