namespace Sproutmere;

/// <summary>The missions as designers set them.</summary>
public sealed partial record MissionsRepository
{
    /// <summary>The player's level from which on there are missions.</summary>
    public int RequiredLevelForMissions { get; init; } = 5;
}

/// <summary>The player is far enough for missions. It comes again with each return to the menu.</summary>
public readonly record struct MissionsActivationSignal;
