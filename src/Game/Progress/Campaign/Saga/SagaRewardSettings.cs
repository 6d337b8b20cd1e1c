namespace Sproutmere;

public sealed record SagaRewardSettings
{
    /// <summary>The first rule that applies to a chapter counts.</summary>
    public IReadOnlyList<SagaChapterRewardInfo> Rules { get; init; } = [];

    public static SagaRewardSettings Read() => Settings.Read<SagaRewardSettings>("saga");

    public static IEnumerable<ContentFault> FindFaults() => Read().Rules
        .Where(rule => rule.reward.type == RewardType.Undefined)
        .Select(rule => new ContentFault("data/saga.json", $"from {rule.firstChapter}, reward", "It is missing."));
}

/// <summary>The reward in the bonus bubbles of some chapters.</summary>
public sealed record SagaChapterRewardInfo
{
    [AtLeast(1)] public int firstChapter { get; init; } = 1;

    /// <summary>0 for no end.</summary>
    [AtLeast(0)] public int lastChapter { get; init; }

    public RewardSpawnBehaviorType spawnBehaviorType { get; init; }

    /// <summary>If every other chapter has a bubble: whether the first one does.</summary>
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
