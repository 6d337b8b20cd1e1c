namespace Sproutmere.LuckyRoll;

/// <summary>The quests of the dice board: "data/lucky-roll-quests.json".</summary>
public sealed record LuckyRollQuestRepository
{
    /// <summary>Days for which a set stays.</summary>
    [AtLeast(1)] public int ResetDays { get; init; } = 1;

    /// <summary>One after another. After the last one they begin again.</summary>
    public IReadOnlyList<List<LuckyRollQuestData>> DailyQuestSets { get; init; } = [];

    public static LuckyRollQuestRepository Read() => Settings.Read<LuckyRollQuestRepository>("lucky-roll-quests");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var missions = MissionsRepository.Read();
        foreach (var (i, set) in Read().DailyQuestSets.Index())
        {
            foreach (var type in set.Select(quest => quest.type).Distinct().Where(type => missions.GetResources(type) == null))
                yield return new("data/lucky-roll-quests.json", $"DailyQuestSets[{i}]", $"{type} has no row in missions.csv.");
        }
    }

    public List<LuckyRollQuestData> GetDailyQuestSetCircular(int index) =>
        DailyQuestSets.Count == 0 ? [] : DailyQuestSets[index % DailyQuestSets.Count];
}

public sealed record LuckyRollQuestData
{
    public MissionType type { get; init; }
    [AtLeast(1)] public int goal { get; init; }
    public RewardData reward { get; init; }
}
