namespace TobHelper;

public sealed class MissionsStorage
{
    public MissionSetStorage dailyMissionSetStorage = new();
    public MissionSetStorage weeklyMissionSetStorage = new();
    public MissionSetStorage luckyRollQuestStorage = new();
}

/// <summary>The missions of the present day or week.</summary>
public sealed class MissionSetStorage
{
    /// <summary>The first day; the zero date before the player has any missions.</summary>
    public DateOnly startedAt;

    /// <summary>How many there were before it.</summary>
    [Between(0, 1_000_000_000)] public int currentTimeIntervalIndex;

    public List<MissionSave> missions = [];

    /// <summary>Which rewards the player has: their places in the list.</summary>
    public List<int> claimedRewards = [];
}

partial class Data
{
    [ChangesWithTime] public MissionsStorage missions = new();
}
