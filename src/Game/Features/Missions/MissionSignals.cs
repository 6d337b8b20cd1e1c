namespace Sproutmere;

/// <summary>Missions are available. Fired at each return to the menu.</summary>
public readonly record struct MissionsActivationSignal;

/// <summary>A mission has reached its goal. Passes give points for it.</summary>
/// <param name="List">Where it stands: among those of the day or of the week, for example.</param>
public readonly record struct MissionCompletedSignal(MissionSave Mission, MissionList List);

/// <summary>Some mission has advanced, or the player has claimed something.</summary>
public readonly record struct MissionUpdateSignal;

/// <summary>There are new missions.</summary>
public readonly record struct NewMissionSetReadySignal;
