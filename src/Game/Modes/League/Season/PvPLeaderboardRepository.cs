namespace Sproutmere;

/// <summary>The rules of a season.</summary>
public sealed record PvPLeaderboardRepository
{
    /// <summary>Hours.</summary>
    [AtLeast(1)] public float seasonDuration { get; init; } = 12;

    /// <summary>Hours from one gain of the opponents to the next. With 0 they gain nothing.</summary>
    [AtLeast(0)] public float updateInterval { get; init; } = 10;

    /// <summary>For the first three places.</summary>
    public Rewards firstGroupRewards { get; init; } = [];

    /// <summary>For those up to the tenth.</summary>
    public Rewards secondGroupRewards { get; init; } = [];

    /// <summary>The place that a player without cups is told, as long as he is not among those who are shown. Without it, his true one.</summary>
    public WholeRange playerSeasonStartOrder { get; init; }

    /// <summary>How opponents do at each place.</summary>
    public IReadOnlyList<PvPLeaderboardIntervalData> intervalData { get; init; } = [];

    /// <param name="order">A place, from 1.</param>
    public PvPLeaderboardIntervalData GetIntervalData(int order) => intervalData.FirstOrDefault(data => data.orderInterval.Contains(order));
}

public sealed record PvPLeaderboardIntervalData
{
    /// <summary>Places, from 1.</summary>
    public WholeRange orderInterval { get; init; }

    /// <summary>Cups at the beginning of a season.</summary>
    public WholeRange initialCupInterval { get; init; }

    public WholeRange cupGainAmountInterval { get; init; } = new(30, 30);

    /// <summary>Percent.</summary>
    [Between(0, 100)] public float cupGainPossibility { get; init; }
}
