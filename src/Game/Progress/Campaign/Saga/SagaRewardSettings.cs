namespace Sproutmere;

public sealed record SagaRewardSettings
{
    /// <summary>For each chapter the first rule holds that applies to it.</summary>
    public IReadOnlyList<SagaChapterRewardInfo> Rules { get; init; } = [];

    public static SagaRewardSettings Read() => Settings.Read<SagaRewardSettings>("saga");

    public static IEnumerable<ContentFault> FindFaults() => Read().Rules
        .Where(rule => rule.reward.type == RewardType.Undefined)
        .Select(rule => new ContentFault("data/saga.json", $"from {rule.firstChapter}, reward", "It is missing."));
}

/// <summary>What the bonus bubbles of some chapters hold.</summary>
public sealed record SagaChapterRewardInfo
{
    [AtLeast(1)] public int firstChapter { get; init; } = 1;

    /// <summary>0 for no end.</summary>
    [AtLeast(0)] public int lastChapter { get; init; }

    public RewardSpawnBehaviorType spawnBehaviorType { get; init; }

    /// <summary>Whether the first chapter has a bubble, when only every other does.</summary>
    public bool startWithReward { get; init; } = true;

    public RewardData reward { get; init; }

    public bool AppliesTo(int chapter) =>
        chapter >= firstChapter && (lastChapter == 0 || chapter <= lastChapter)
        && (spawnBehaviorType == RewardSpawnBehaviorType.Always || (chapter - firstChapter) % 2 == 0 == startWithReward);
}

public enum RewardSpawnBehaviorType
{
    Always = 0,

    /// <summary>Every other chapter.</summary>
    Alternating = 1,
}
