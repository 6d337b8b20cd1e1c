namespace TobHelper;

/// <summary>
/// Knows how far the player has come. The campaign never ends: after the last chapter that designers wrote, earlier ones come
/// again in an order of their own for each player, against ever stronger enemies.
/// </summary>
public sealed class ChapterManager(IStorage storage, ChapterRepository repository, SignalBus signalBus) : IInitializable
{
    public const int CHAPTERS_PER_WORLD = 2;

    private const int MostDraws = 1000;
    private const int MostChapters = 1000; // nobody comes so far; a damaged number is beyond

    public ChapterRepository Repository => repository;

    /// <summary>The player's level, from 1.</summary>
    public int EndlessLevelIndex { get => Saved.endlessLevelIndex; set => Saved.endlessLevelIndex = value; }

    /// <summary>The number of the chapter, from 1.</summary>
    public int EndlessChapterIndex { get => Saved.endlessChapterIndex; set => Saved.endlessChapterIndex = value; }

    /// <summary>Which of the written chapters is played, from 0.</summary>
    public int CurrentChapterIndex { get => Saved.currentChapterIndex; set => Saved.currentChapterIndex = value; }

    public int CurrentLevelIndex { get => Saved.currentLevelIndex; set => Saved.currentLevelIndex = value; }

    public int EndlessWorldIndex => GetWorldIndexByChapterIndex(EndlessChapterIndex);

    /// <summary>The player has finished all written chapters.</summary>
    public bool IsEndlessLoop => EndlessChapterIndex > ChapterCount;

    public int ChapterCount => repository.ChapterCount;
    public int LevelCount => GetCurrentChapterData().LevelCount;

    /// <summary>What reports call the theme of the chapter.</summary>
    public string WorldId => $"{GetCurrentChapterData().Concept}";

    public int PlayerHealthIncreaseAmount => repository.Settings.PlayerHealthIncreaseAmount;
    public int PlayerHealthIncreaseInterval => repository.Settings.PlayerHealthIncreaseInterval;
    public int EnemyLevelIncreaseAmount => repository.Settings.EnemyLevelIncreaseAmount;
    public int EnemyLevelIncreaseInterval => repository.Settings.EnemyLevelIncreaseInterval;

    /// <summary>Designers try this level in place of the current one.</summary>
    public LevelData TriedLevel { get; set; }

    private ChapterStorage Saved => storage.Data.chapters;

    public static int GetWorldIndexByChapterIndex(int endlessChapterIndex) => (endlessChapterIndex - 1) / CHAPTERS_PER_WORLD + 1;

    public static bool IsFirstChapterOfWorld(int endlessChapterIndex) => endlessChapterIndex % CHAPTERS_PER_WORLD == 1;

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(OnStorageLoaded);
        Reconcile();
    }

    public ChapterData GetCurrentIndexChapterData(int index) => index < ChapterCount
        ? repository.GetChapter(index)
        : throw new ArgumentOutOfRangeException(nameof(index), index, "Chapter Index out of range");

    public ChapterData GetCurrentChapterData() => GetCurrentIndexChapterData(CurrentChapterIndex);

    /// <summary>The chapter with this number in the endless campaign. Past the written ones, the first call draws it.</summary>
    public ChapterData GetEndlessIndexChapterData(int endlessIndex)
    {
        if (endlessIndex <= ChapterCount)
            return repository.GetChapter(endlessIndex - 1);

        var seeds = Saved.randomSeeds;
        var known = seeds.Find(seed => seed.endlessChapterIndex == endlessIndex);
        if (known == null)
            seeds.Add(known = Draw(endlessIndex));
        return repository.GetChapter(known.ChapterIndex);
    }

    public LevelData GetLevelData(int chapterIndex, int levelIndex) =>
        GetCurrentIndexChapterData(chapterIndex).GetLevel(levelIndex);

    public LevelData GetCurrentLevelData() => TriedLevel ?? GetLevelData(CurrentChapterIndex, CurrentLevelIndex);

    public int GetIndexOfChapterData(ChapterData chapter) => repository.GetIndex(chapter);

    public ChapterData GetLastChapterData() => repository.GetLastChapter();

    /// <summary>All levels that designers wrote.</summary>
    public int GetTotalLevelCount() => Enumerable.Range(0, ChapterCount).Sum(index => repository.GetChapter(index).LevelCount);

    /// <summary>The health of a farm. Past the last written level, it grows with the player's level.</summary>
    /// <param name="written">What the stage says.</param>
    public float GetFarmHealth(float written)
    {
        var levelsBeyond = EndlessLevelIndex - GetTotalLevelCount();
        return levelsBeyond <= 0
            ? written
            : GetLastChapterData().GetLastLevel().stageSettings.Health + levelsBeyond / PlayerHealthIncreaseInterval * PlayerHealthIncreaseAmount;
    }

    /// <summary>Levels before a chapter of the endless campaign.</summary>
    public int CalculateLevelCountTillChapter(int endlessIndex) =>
        Enumerable.Range(1, Math.Max(0, endlessIndex - 1)).Sum(index => GetEndlessIndexChapterData(index).LevelCount);

    /// <summary>Remembers that the current level is won, in case the game is closed before the player continues.</summary>
    public void NoteWin() => Saved.isLevelWon = true;

    /// <summary>Moves the player on after a won level.</summary>
    public void ProgressNextLevel()
    {
        Saved.isLevelWon = false;
        EndlessLevelIndex++;
        if (CurrentLevelIndex < LevelCount - 1)
            CurrentLevelIndex++;
        else
        {
            EndlessChapterIndex++;
            CurrentLevelIndex = 0;
            CurrentChapterIndex = repository.GetIndex(GetEndlessIndexChapterData(EndlessChapterIndex));
        }

        signalBus.Fire(new LevelAchievedSignal(EndlessLevelIndex));
        storage.SaveSoon();
    }

    /// <summary>Whether the player has won just one level since the map was last shown. From now on it knows the present one.</summary>
    public bool TryTakeStepOnMap()
    {
        var isStep = Saved.levelOnMap == EndlessLevelIndex - 1;
        Saved.levelOnMap = EndlessLevelIndex;
        return isStep;
    }

    private void OnStorageLoaded(StorageLoadedSignal signal) => Reconcile();

    // The campaign may have changed since the game was saved.
    private void Reconcile()
    {
        var saved = Saved;
        if (EndlessChapterIndex is < 1 or > MostChapters)
            Correct(ref saved.endlessChapterIndex, FindChapter(EndlessLevelIndex), "endless chapter");

        var chapter = repository.GetIndex(GetEndlessIndexChapterData(EndlessChapterIndex));
        Correct(ref saved.currentChapterIndex, chapter, "current chapter index");
        Correct(ref saved.currentLevelIndex, Math.Clamp(CurrentLevelIndex, 0, LevelCount - 1), "current level index");
        var levelsBefore = CalculateLevelCountTillChapter(EndlessChapterIndex);
        Correct(ref saved.endlessLevelIndex, levelsBefore + CurrentLevelIndex + 1, "endless level");

        static void Correct(ref int value, int right, string name)
        {
            if (value != right)
                TobLogger.LogAlways($"Corrected the {name}, {value} => {right}");
            value = right;
        }
    }

    private int FindChapter(int level)
    {
        var chapter = 1;
        for (var rest = level; chapter < MostChapters && GetEndlessIndexChapterData(chapter).LevelCount is var count && rest > count; rest -= count)
            chapter++;
        return chapter;
    }

    // The last two chapters and their themes don't come again at once.
    private ChapterSeed Draw(int endlessIndex)
    {
        var seeds = Saved.randomSeeds;
        int[] excluded = seeds switch
        {
            [.., var previous, var last] => [last.ChapterIndex, previous.ChapterIndex],
            [var only] => [ChapterCount - 1, only.ChapterIndex],
            _ => [ChapterCount - 1, ChapterCount - 2],
        };
        var concepts = excluded.Select(index => repository.GetChapter(index).Concept).ToList();
        var draw = new ChapterSeed
        {
            endlessChapterIndex = endlessIndex,
            startIndex = Math.Min(repository.Settings.RandomStartIndex, ChapterCount - 1),
            chapterCount = ChapterCount,
            seed = seeds.Count == 0 ? ChapterCount : seeds[^1].seed,
        };

        var firstSeed = draw.seed;
        while (excluded.Contains(draw.ChapterIndex) || concepts.Contains(repository.GetChapter(draw.ChapterIndex).Concept))
        {
            draw.seed++;
            if (draw.seed - firstSeed < MostDraws)
                continue;

            Log.Warning("The campaign has too few chapters of different themes, so one comes again early.");
            break;
        }

        return draw;
    }
}

/// <param name="level">The new level of the player.</param>
public readonly record struct LevelAchievedSignal(int level);
