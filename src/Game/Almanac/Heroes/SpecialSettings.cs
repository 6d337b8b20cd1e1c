namespace Sproutmere;

/// <summary>
/// The numbers of a special attack, from the column "Special" of the fighter's row. Each kind only uses some of them.
/// Lengths are in world units.
/// </summary>
public sealed record SpecialSettings
{
    /// <summary>The interval of special attacks: 3 for every third one. 0 for kinds with other rules.</summary>
    [AtLeast(0)] public int Every { get; init; }

    /// <summary>Whether the fighter has no ordinary attacks.</summary>
    public bool IsOnlyAttack { get; init; }

    /// <summary>Whether a stat of ordinary attacks makes no difference.</summary>
    public bool Replaces(StatType stat) => IsOnlyAttack && stat is (StatType.Attack or StatType.AttackSpeed);

    // Where it hits
    /// <summary>Heroes with a perk for their area need one; the others hit the usual area, if any.</summary>
    [AtLeast(0)] public float? Radius { get; init; }

    [AtLeast(1)] public float DiamondRadiusFactor { get; init; } = 1;

    /// <summary>The radius of those who only hit an area as diamond heroes.</summary>
    [AtLeast(0)] public float DiamondRadius { get; init; }

    /// <summary>The distance from the fighter to the centre of the area, up the field (below 0 for enemies) or along a jet.</summary>
    public float Offset { get; init; }

    /// <summary>The distance that a weapon flies, or in which it looks for targets.</summary>
    [AtLeast(0)] public float Range { get; init; } = 4;

    /// <summary>The distance at which a mine explodes.</summary>
    [AtLeast(0)] public float DetectionRadius { get; init; }

    // What it does to those it hits. The chances of knockbacks and stuns are stats.
    [AtLeast(0)] public float Knockback { get; init; }
    [AtLeast(0)] public float StunSeconds { get; init; }
    [AtLeast(0)] public float BurnSeconds { get; init; }
    [AtLeast(0)] public float DiamondBurnSeconds { get; init; }
    [AtLeast(0.05)] public float BurnTick { get; init; } = 0.25f; // seconds
    [AtLeast(0)] public float PoisonSeconds { get; init; }
    [AtLeast(0)] public float FreezeSeconds { get; init; }
    [AtLeast(0)] public float SlowSeconds { get; init; }

    /// <summary>Added to the time for diamond heroes.</summary>
    [AtLeast(0)] public float DiamondSlowSeconds { get; init; }

    /// <summary>The health that the fighter gets back, as a share of its maximum.</summary>
    [AtLeast(0)] public float HealFactor { get; init; } = 0.1f;

    // For a second part of the attack: the last punch, later bounces, splashes
    [AtLeast(0)] public float DamageFactor { get; init; } = 1;
    [AtLeast(0)] public float SplashRadius { get; init; } = 1;
    [AtLeast(0)] public float SpreadRadius { get; init; } = 2;

    /// <summary>The number of shots, bounces, branches, called enemies and so on.</summary>
    [AtLeast(0)] public int Count { get; init; } = 1;

    [AtLeast(0)] public int DaggerCount { get; init; }
    [AtLeast(0)] public float ConeAngle { get; init; } // degrees
    [AtLeast(0)] public float Width { get; init; }
    [AtLeast(0)] public float ShotSpeed { get; init; } // world units per second, as all speeds
    [AtLeast(0)] public float ChargeDistance { get; init; }
    [AtLeast(0)] public float ChargeSpeed { get; init; }

    // Seconds
    [AtLeast(0.05)] public float HitInterval { get; init; } = 0.3f;
    [AtLeast(0)] public float Delay { get; init; } = 1;
    [AtLeast(0.05)] public float ThrowSeconds { get; init; } = 0.4f;
    [AtLeast(0.05)] public float PullSeconds { get; init; } = 0.5f;
}
