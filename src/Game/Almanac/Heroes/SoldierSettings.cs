using System.Runtime.CompilerServices;

namespace Sproutmere;

/// <summary>
/// The settings of one kind of fighter: a hero at one rank, or an enemy. A copy (<c>settings with { rank = 3 }</c>) is another
/// kind with its own pool, even if all values are equal.
/// </summary>
public record SoldierSettings
{
    public const string UsualHit = "hit";

    public SoldierType type { get; init; }

    /// <summary>The rank of a hero, from 1.</summary>
    public int rank { get; init; }

    /// <summary>Its character in content/art/rig.</summary>
    public string path { get; init; }

    public AttackType attackType { get; init; }

    /// <summary>Whether its attacks also hit everyone around the target.</summary>
    public bool areaOfEffect { get; init; }

    public bool isFlying { get; init; }
    public bool canHitAir { get; init; }

    /// <summary>Whether its melee attacks on an area also damage farms and plants.</summary>
    public bool hitsBaseAndPlants { get; init; }

    /// <summary>Whether a hero who shoots stays where he is when an enemy comes near.</summary>
    public bool standsGround { get; init; }

    /// <summary>The kinds of targets that it ignores.</summary>
    public TargetIgnorance ignorance { get; init; }

    /// <summary>The effect of a melee hit, from content/effects. One that isn't there becomes the usual one.</summary>
    public string meleeHitParticle
    {
        get;
        init => field = value == UsualHit || EffectLibrary.Game.Names.Contains(value) ? value : UsualHit;
    } = UsualHit;

    /// <summary>Its shots in content/data/projectiles.json. Null for those named like its character.</summary>
    public string projectileTemplate { get; init; }

    /// <summary>World units a second.</summary>
    public float projectileSpeed { get; init; }

    /// <summary>Whether its shots follow their target.</summary>
    public bool guided { get; init; }

    public StatsContainer stats { get; init; } = new();

    public SpecialSettings special { get; init; } = new();

    /// <summary>Whether a stat makes any difference to it: some never strike except with their special attack.</summary>
    public bool Uses(StatType stat) => stats.GetStatValue(1, stat) > 0 && !special.Replaces(stat);

    public virtual bool Equals(SoldierSettings other) => ReferenceEquals(this, other);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}

/// <summary>The additional settings of an enemy.</summary>
public record EnemySettings : SoldierSettings
{
    public EnemyMainRole enemyMainRole { get; init; }
    public Tier enemyTier { get; init; }

    /// <summary>The enemies that it calls into the fight.</summary>
    public IReadOnlyList<SoldierType> calls { get; init; } = [];

    /// <summary>The experience that the player gets for it during the battle.</summary>
    public int rewardExp { get; init; }

    /// <summary>The sound while it is active.</summary>
    public AudioType engineSound { get; init; }

    /// <summary>The sounds of its steps, one after the other. Empty for most.</summary>
    public IReadOnlyList<AudioType> stepSounds { get; init; } = [];

    // How its attacks shake the camera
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
