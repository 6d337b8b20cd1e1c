namespace Sproutmere.LuckyRoll;

/// <summary>The quests of the dice board: "data/lucky-roll-quests.json".</summary>
public sealed record LuckyRollQuestRepository
{
    /// <summary>One a day. After the last one they begin again.</summary>
    public IReadOnlyList<List<LuckyRollQuestData>> DailyQuestSets { get; init; } = [];

    public static LuckyRollQuestRepository Read() => Settings.Read<LuckyRollQuestRepository>("lucky-roll-quests");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var missions = MissionsRepository.Read();
        foreach (var (i, set) in Read().DailyQuestSets.Index())
        {
            foreach (var quests in set.GroupBy(quest => quest.type))
            {
                if (quests.Count() > 1)
                    yield return new("data/lucky-roll-quests.json", $"DailyQuestSets[{i}]", $"{quests.Key} can come once in a set.");
                if (missions.GetResources(quests.Key) == null)
                    yield return new("data/lucky-roll-quests.json", $"DailyQuestSets[{i}]", $"{quests.Key} has no row in missions.csv.");
            }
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
