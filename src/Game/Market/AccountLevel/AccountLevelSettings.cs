namespace TobHelper;

/// <summary>The levels of "data/account-levels.json" that a player can reach.</summary>
public sealed record AccountLevelSettings
{
    /// <summary>Experience for a won battle of any mode.</summary>
    [AtLeast(0)] public int experiencePerWin { get; init; } = 10;

    public IReadOnlyList<AccountLevelData> data { get; init; } = [];

    public static AccountLevelSettings Read() => Settings.Read<AccountLevelSettings>("account-levels");

    public static IEnumerable<ContentFault> FindFaults() =>
        from entry in Read().data.Index()
        where entry.Item.level != entry.Index + 1
        select new ContentFault("data/account-levels.json", $"data[{entry.Index}], level", $"It must be {entry.Index + 1}.");

    /// <summary>Beyond the written levels, the last one is repeated.</summary>
    public AccountLevelData GetData(int level) => data.FirstOrDefault(entry => entry.level == level) ?? data.LastOrDefault() ?? new();
}

public sealed record AccountLevelData
{
    public int level { get; init; }

    /// <summary>Experience that leads to the next level.</summary>
    [AtLeast(1)] public int goal { get; init; } = 100;

    /// <summary>Given when the level is reached.</summary>
    public Rewards rewards { get; init; } = [];
}
