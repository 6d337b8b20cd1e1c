namespace Sproutmere;

/// <summary>Missions are available. Fired at each return to the menu.</summary>
public readonly record struct MissionsActivationSignal;

/// <summary>A mission has reached its goal. Passes give points for it.</summary>
/// <param name="Manager">Where it stands: among those of the day or of the week, for example.</param>
public readonly record struct MissionCompletedSignal(MissionSave Mission, MissionList Manager);

/// <summary>The player has taken what a mission is worth.</summary>
/// <inheritdoc cref="MissionCompletedSignal"/>
public readonly record struct MissionClaimedSignal(MissionSave Mission, MissionList Manager);

/// <summary>Some mission has advanced, or the player has taken the rewards for their points.</summary>
public readonly record struct MissionUpdateSignal;

/// <summary>There are new missions.</summary>
public readonly record struct NewMissionSetReadySignal;

/// <summary>A developer wants the missions to begin as on the first day.</summary>
public readonly record struct ResetMissionsSignal;
