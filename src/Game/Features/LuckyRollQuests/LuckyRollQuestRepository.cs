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
            if (set.Select(quest => quest.id).Distinct().Count() < set.Count)
                yield return new("data/lucky-roll-quests.json", $"DailyQuestSets[{i}]", "Two quests have the same id, or are of one kind without any.");
        }
    }

    public List<LuckyRollQuestData> GetDailyQuestSetCircular(int index) =>
        DailyQuestSets.Count == 0 ? [] : DailyQuestSets[index % DailyQuestSets.Count];
}

public sealed record LuckyRollQuestData
{
    /// <summary>Finds it in saved games and reports, so no two of a set have the same. If none is given, the number of its kind.</summary>
    public int id { get => field == 0 ? (int)type : field; init; }

    public MissionType type { get; init; }
    [AtLeast(1)] public int goal { get; init; }

    /// <summary>A text of its own, which gets the goal. Otherwise that of its kind.</summary>
    public LocalizationKey? descriptionKey { get; init; }

    public RewardData reward { get; init; }
}
