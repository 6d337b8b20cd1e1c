namespace Sproutmere.Pinball;

/// <summary>What wheat leads to: levels of the score, each with milestones on the way.</summary>
public sealed record LevelSettings
{
    private const float DefaultScoreMultiplier = 1.5f;

    public RewardData LevelCompletionReward { get; init; }

    /// <summary>How much farther the end of each level is that designers have not written.</summary>
    public float ScoreMultiplier { get; init; } = DefaultScoreMultiplier;

    public IReadOnlyList<LevelData> levels { get; init; } = [];

    public static LevelSettings Read() => Settings.Read<LevelSettings>("pinball-levels");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/pinball-levels.json";
        var levels = Read().levels;
        if (levels.Count == 0)
            yield return new(file, nameof(levels), "There are none.");
        for (var i = 0; i < levels.Count; i++)
        {
            if (levels[i].maxScore <= (i == 0 ? 0 : levels[i - 1].maxScore))
                yield return new(file, $"level {i + 1}", "It ends before it begins.");
            if (levels[i].milestones.Any(milestone => milestone.percentage is <= 0 or > 1))
                yield return new(file, $"level {i + 1}", "Each milestone lies after 0 and not beyond 1.");
        }
    }

    /// <summary>The score at which a level is complete.</summary>
    public int GetMaxScoreForLevel(int level)
    {
        if (level < 1 || levels.Count == 0)
            return 0;
        if (level <= levels.Count)
            return levels[level - 1].maxScore;

        var factor = ScoreMultiplier > 1 ? ScoreMultiplier : DefaultScoreMultiplier;
        var score = levels[^1].maxScore * Math.Pow(factor, level - levels.Count);
        return score < int.MaxValue ? (int)MathF.Round((float)score) : int.MaxValue;
    }

    public int GetStartScoreForLevel(int level) => GetMaxScoreForLevel(level - 1);

    /// <summary>Whoever has reached the end of a level is in the next one.</summary>
    public int GetLevelForScore(int score)
    {
        var level = 1;
        while (levels.Count > 0 && GetMaxScoreForLevel(level) <= score && GetMaxScoreForLevel(level) < int.MaxValue)
            level++;
        return level;
    }

    /// <summary>Levels that nobody has written have the milestones of the others in turn.</summary>
    public IReadOnlyList<LevelRewardMilestone> GetMilestones(int level) =>
        level < 1 || levels.Count == 0 ? [] : levels[(level - 1) % levels.Count].milestones;

    /// <summary>Where a milestone stands, counted from the start of its level.</summary>
    public int GetPosition(LevelRewardMilestone milestone, int level) =>
        (int)MathF.Round(milestone.percentage * (GetMaxScoreForLevel(level) - GetStartScoreForLevel(level)));
}

public sealed record LevelData
{
    /// <summary>Of all rounds together.</summary>
    [AtLeast(1)] public int maxScore { get; init; }

    public IReadOnlyList<LevelRewardMilestone> milestones { get; init; } = [];
}

/// <param name="percentage">How far in the level, from 0 to 1.</param>
public sealed record LevelRewardMilestone(float percentage, RewardData reward);
