namespace Sproutmere;

/// <summary>
/// The numbers of a special attack, from the column "Special" of the fighter's row. Every kind reads those it needs.
/// Lengths are world units.
/// </summary>
public sealed record SpecialSettings
{
    /// <summary>Every so many attacks one is special. 0 for those who do something else than count.</summary>
    [AtLeast(0)] public int Every { get; init; }

    // Where it hits
    [AtLeast(0)] public float Radius { get; init; } = 1.5f;
    [AtLeast(1)] public float DiamondRadiusFactor { get; init; } = 1;

    /// <summary>How far ahead of the fighter its middle lies; for enemies ahead is down.</summary>
    public float Offset { get; init; }

    /// <summary>How far it reaches: the flight of a hammer, the search for a victim.</summary>
    [AtLeast(0)] public float Range { get; init; } = 4;

    /// <summary>Of a mine: who comes so near sets it off.</summary>
    [AtLeast(0)] public float DetectionRadius { get; init; }

    // What it does to those it hits. Chances for pushes and stuns are stats.
    [AtLeast(0)] public float Knockback { get; init; }
    [AtLeast(0)] public float StunSeconds { get; init; }
    [AtLeast(0)] public float BurnSeconds { get; init; }
    [AtLeast(0)] public float DiamondBurnSeconds { get; init; }
    [AtLeast(0.05)] public float BurnTick { get; init; } = 0.25f; // seconds
    [AtLeast(0)] public float PoisonSeconds { get; init; }
    [AtLeast(0)] public float FreezeSeconds { get; init; }
    [AtLeast(0)] public float SlowSeconds { get; init; }

    /// <summary>What the slow of a diamond hero lasts longer.</summary>
    [AtLeast(0)] public float DiamondSlowSeconds { get; init; }

    /// <summary>What the user gets back, as a share of its health.</summary>
    [AtLeast(0)] public float HealFactor { get; init; } = 0.1f;

    // A part of its own: the last punch, the later bounces, the splashes that fly off
    [AtLeast(0)] public float DamageFactor { get; init; } = 1;
    [AtLeast(0)] public float SplashRadius { get; init; } = 1;
    [AtLeast(0)] public float SpreadRadius { get; init; } = 2;

    /// <summary>Shots, sticks, bounces, branches, callees: whatever it has several of.</summary>
    [AtLeast(0)] public int Count { get; init; } = 1;

    [AtLeast(0)] public int DaggerCount { get; init; }
    [AtLeast(0)] public float ConeAngle { get; init; } // degrees
    [AtLeast(0)] public float Width { get; init; }
    [AtLeast(0)] public float ShotSpeed { get; init; } // world units a second, as all speeds
    [AtLeast(0)] public float ChargeDistance { get; init; }
    [AtLeast(0)] public float ChargeSpeed { get; init; }

    // Seconds
    [AtLeast(0.05)] public float HitInterval { get; init; } = 0.3f;
    [AtLeast(0)] public float Delay { get; init; } = 1;
    [AtLeast(0.05)] public float ThrowSeconds { get; init; } = 0.4f;
    [AtLeast(0.05)] public float PullSeconds { get; init; } = 0.5f;
}
