namespace TobHelper;

/// <summary>The levels that a player can reach. If there are none, experience just adds up.</summary>
public sealed record AccountLevelSettings
{
    public IReadOnlyList<AccountLevelData> data { get; init; } = [];

    /// <summary>Beyond the written levels, the last one is repeated.</summary>
    public AccountLevelData GetData(int level) => data.FirstOrDefault(entry => entry.level == level) ?? data.LastOrDefault();
}

public sealed record AccountLevelData
{
    public int level { get; init; }

    /// <summary>Experience that leads to the next level.</summary>
    [AtLeast(1)] public int goal { get; init; } = 1;

    /// <summary>Given when the level is reached.</summary>
    public Rewards rewards { get; init; } = [];
}
