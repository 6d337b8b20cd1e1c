namespace TobTutorial;

/// <summary>The levels with something new on the boards, and its explanation.</summary>
public sealed record SlotTutorialSettings
{
    public IReadOnlyList<SlotMechanicData> datas { get; init; } = [];

    public static SlotTutorialSettings Read() => Settings.Read<SlotTutorialSettings>("slot-tutorials");

    /// <summary>Null for a level with nothing new.</summary>
    public TutorialPageContent Find(int level) => datas.FirstOrDefault(data => data.targetLevel == level)?.page;

    internal static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/slot-tutorials.json";
        foreach (var level in Read().datas.GroupBy(data => data.targetLevel))
        {
            if (level.Count() > 1)
                yield return new(file, $"level {level.Key}", "Only its first page is ever shown.");
            if (level.Any(data => data.page.pictures.Count == 0))
                yield return new(file, $"level {level.Key}", "It has no picture.");
        }
    }
}

public sealed record SlotMechanicData
{
    public int targetLevel { get; init; }
    public TutorialPageContent page { get; init; } = new();
}
