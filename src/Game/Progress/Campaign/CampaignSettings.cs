namespace Sproutmere;

/// <summary>The chapters, and how the game goes on beyond them.</summary>
public sealed record CampaignSettings
{
    /// <summary>Chapters before this one, counted from 0, come only once.</summary>
    [AtLeast(0)] public int RandomStartIndex { get; init; }

    // Past the last level, farms and enemies grow by these amounts once per interval, counted in won levels.
    [AtLeast(0)] public int PlayerHealthIncreaseAmount { get; init; } = 100;
    [AtLeast(1)] public int PlayerHealthIncreaseInterval { get; init; } = 1;
    [AtLeast(0)] public int EnemyLevelIncreaseAmount { get; init; } = 1;
    [AtLeast(1)] public int EnemyLevelIncreaseInterval { get; init; } = 3;

    public DynamicDifficultySettings DynamicDifficulty { get; init; } = new();
    public RerollSettings Reroll { get; init; } = new();
    public IReadOnlyList<ChapterSettings> Chapters { get; init; } = [];

    public static CampaignSettings Read() => Settings.Read<CampaignSettings>("campaign");
}

public sealed record ChapterSettings
{
    public LocalizationKey Title { get; init; }

    /// <summary>Once chapters are drawn by chance, two of the same concept never follow each other.</summary>
    public ChapterConcepts Concept { get; init; }

    /// <summary>Its world in content/art/board/world.json.</summary>
    public string World { get; init; } = "meadow";
}

/// <summary>The theme of a chapter, as reports name it.</summary>
public enum ChapterConcepts
{
    Undefined = 0,
    Garden = 1,
    Winter = 2,
    Kitchen = 3,
    Rotten = 4,
    Market = 5,
    Japan = 6,
    Desert = 7,
    Beach = 8,
    Alien = 9,
    Bug = 10,
}
