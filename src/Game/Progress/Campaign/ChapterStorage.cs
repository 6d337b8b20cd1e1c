namespace TobHelper;

/// <summary>Where the player stands in the campaign.</summary>
public sealed class ChapterStorage
{
    /// <summary>Of the chapters that designers wrote, from 0.</summary>
    public int currentChapterIndex;

    /// <summary>Counts all chapters ever reached, from 1.</summary>
    public int endlessChapterIndex = 1;

    /// <summary>Within the chapter, from 0.</summary>
    public int currentLevelIndex;

    /// <summary>The player's level: all levels ever reached, from 1.</summary>
    public int endlessLevelIndex = 1;

    /// <summary>The current level is won, but the player has not continued yet.</summary>
    public bool isLevelWon;

    /// <summary>The player's level when he last looked at the map.</summary>
    public int levelOnMap = 1;

    public List<ChapterSeed> randomSeeds = [];
}

/// <summary>A chapter beyond the written ones. It stays the same even if designers add chapters later.</summary>
public sealed class ChapterSeed
{
    public int endlessChapterIndex = 1;

    // The chapters to draw from: the first one, and the end, which is excluded.
    public int startIndex = 3;
    public int chapterCount = 8;

    public int seed;

    internal int ChapterIndex => SeededDraw.First(seed, startIndex, chapterCount);
}

partial class Data
{
    public ChapterStorage chapters = new();

    internal partial bool HasWonLevel => chapters.endlessLevelIndex > 1 || chapters.isLevelWon;
}
