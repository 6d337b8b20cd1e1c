namespace Sproutmere;

/// <summary>What the pipe of a sprinkler does besides watering and hurting.</summary>
public enum SprinklerEffect
{
    None,

    /// <summary>Repairs the farm with each plant.</summary>
    Repair,

    /// <summary>Raises the health of heroes.</summary>
    MaxHealth,

    /// <summary>Weakens enemies for a while.</summary>
    Poison,
}
