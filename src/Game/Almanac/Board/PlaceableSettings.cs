using System.Runtime.CompilerServices;

namespace Sproutmere;

/// <summary>
/// What the player can put on a board: the plant of one hero at one merge level, or a sprinkler. A changed copy
/// (<c>settings with { mergeLevel = 3 }</c>) never equals the original.
/// </summary>
public sealed record PlaceableSettings
{
    /// <summary>The merge level from which a plant grows diamond heroes.</summary>
    public const int DiamondLevel = 9;

    public PlaceableType type { get; init; }

    /// <summary>What it looks like: a figure of content/art/rig, or the name of a sprinkler's pictures on the board.</summary>
    public string path { get; init; }

    /// <summary>Coins in the endless mode.</summary>
    public int endlessCost { get; init; }

    public SoldierType soldierType { get; init; }

    /// <summary>The hero that the plant sends out.</summary>
    public SoldierSettings soldierSettings { get; init; }

    public int mergeLevel { get; init; }

    public bool IsDiamond => mergeLevel >= DiamondLevel;

    /// <summary>What two of these plants merge into. Null for the last one, from which higher levels are derived.</summary>
    public PlaceableSettings mergedPlaceable { get; init; }

    /// <summary>Water for one hero.</summary>
    public float fillAmount { get; init; }

    public float health { get; init; }

    // How many neighbours grow with a merge, in each direction. "Up" is towards the outer rings.
    public int clockwiseEffect { get; init; }
    public int counterClockwiseEffect { get; init; }
    public int upEffect { get; init; }
    public int downEffect { get; init; }
    public int cwUpEffect { get; init; }
    public int cwDownEffect { get; init; }
    public int counterCwUpEffect { get; init; }
    public int counterCwDownEffect { get; init; }

    /// <summary>
    /// The steps to the neighbours that grow when a merge makes this plant. One that is reached from two sides is listed twice.
    /// </summary>
    public IEnumerable<(int Clockwise, int Outwards)> SpreadSteps =>
        from way in ((int Count, int Clockwise, int Outwards)[])
        [
            (clockwiseEffect, 1, 0), (counterClockwiseEffect, -1, 0), (upEffect, 0, 1), (downEffect, 0, -1),
            (cwUpEffect, 1, 1), (cwDownEffect, 1, -1), (counterCwUpEffect, -1, 1), (counterCwDownEffect, -1, -1),
        ]
        from step in Enumerable.Range(1, way.Count)
        select (step * way.Clockwise, step * way.Outwards);

    public SprinklerType sprinklerType { get; init; }

    public IReadOnlyList<SprinklerEffect> sprinklerEffects { get; init; } = [];

    /// <summary>For each level of the sprinkler.</summary>
    public StatsContainer sprinklerStats { get; init; }

    public bool Equals(PlaceableSettings other) => ReferenceEquals(this, other);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}
