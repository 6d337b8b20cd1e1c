using LevelEditor;

namespace Sproutmere;

/// <summary>Cheats for the way through the campaign.</summary>
public sealed class LevelDebugger(ChapterManager chapters, GameManager gameManager, IStorage storage) : ICheats
{
    private const int MostLevels = 3000;
    private const int MostChapters = 500;

    public (string Icon, string Name) Title => ("icons/mode/campaign", "Campaign");

    /// <summary>Wins a level without a battle. The map shows the step.</summary>
    public void WinLevel()
    {
        chapters.ProgressNextLevel();
        gameManager.LoadMainMenu();
    }

    /// <param name="level">The player's new level, also beyond the last chapter that was written.</param>
    public void SetLevel(int level = 10)
    {
        var (chapter, rest) = (1, Math.Clamp(level, 1, MostLevels) - 1);
        while (rest >= chapters.GetEndlessIndexChapterData(chapter).LevelCount)
            rest -= chapters.GetEndlessIndexChapterData(chapter++).LevelCount;
        ApplyLevel(chapter, rest, level);
    }

    /// <param name="chapter">From 1.</param>
    /// <param name="levelInChapter">From 1.</param>
    public void SetChapter(int chapter = 2, int levelInChapter = 1)
    {
        chapter = Math.Clamp(chapter, 1, MostChapters);
        var level = Math.Clamp(levelInChapter, 1, chapters.GetEndlessIndexChapterData(chapter).LevelCount);
        ApplyLevel(chapter, level - 1, chapters.CalculateLevelCountTillChapter(chapter) + level);
    }

    public string FindLevelsWithBlocker(BlockerType blocker) =>
        Find(layout => layout.farms.Any(farm => farm.slots.Any(slot => slot.blocker.type == blocker)));

    /// <summary>Levels in which the player has to place his own.</summary>
    public string FindLevelsWithoutSprinkler() =>
        Find(layout => layout.farms.SelectMany(farm => farm.sprinklers)
            .All(sprinkler => sprinkler is { fromDeck: false, type: SprinklerType.Undefined } or { level: 0 }));

    private void ApplyLevel(int chapter, int levelIndex, int level)
    {
        gameManager.ClearSavedGame();
        chapters.EndlessChapterIndex = chapter;
        chapters.CurrentChapterIndex = chapters.GetIndexOfChapterData(chapters.GetEndlessIndexChapterData(chapter));
        (chapters.CurrentLevelIndex, chapters.EndlessLevelIndex) = (levelIndex, level);
        storage.SaveSoon();
        gameManager.LoadMainMenu();
    }

    private string Find(Func<LevelLayout, bool> condition)
    {
        var levels = Enumerable.Range(0, chapters.ChapterCount).SelectMany(index => chapters.GetCurrentIndexChapterData(index).Levels).ToList();
        var found = levels.Index().Where(level => condition(level.Item.layout)).Select(level => level.Index + 1).ToList();
        return found.Count == 0 ? "No level has that." : $"Levels {string.Join(", ", found)}";
    }
}
