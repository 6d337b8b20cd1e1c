namespace Sproutmere;

/// <summary>The settings of the missions.</summary>
public sealed partial record MissionsRepository
{
    /// <summary>The player's level from which on there are missions.</summary>
    public int RequiredLevelForMissions { get; init; } = 5;
}

/// <summary>Missions are available. Fired at each return to the menu.</summary>
public readonly record struct MissionsActivationSignal;
