namespace TobHelper;

/// <summary>The campaign as designers wrote it: its chapters with all their levels.</summary>
public sealed class ChapterRepository
{
    private readonly ChapterData[] _chapters;

    internal ChapterRepository(
        IEnumerable<LevelRow> levels, IEnumerable<WaveRow> waves, EnemyRepository enemies, PlaceableSettingsRepository placeables)
    {
        Settings = CampaignSettings.Read();
        var levelsOf = levels.ToLookup(level => level.Chapter);
        var wavesOf = waves.ToLookup(wave => wave.Level);
        _chapters = [.. Settings.Chapters.Select((chapter, index) => new ChapterData(
            chapter.Title, chapter.Concept, chapter.World, [.. levelsOf[index + 1].Select(level => ToLevel(level, chapter))]))];

        LevelData ToLevel(LevelRow level, ChapterSettings chapter) => new(
            level.ToLayout(level.World ?? chapter.World),
            level.ToStage(Settings, [.. wavesOf[level.Level]], enemies, placeables));
    }

    public CampaignSettings Settings { get; }
    public int ChapterCount => _chapters.Length;

    public ChapterData GetChapter(int index) => _chapters.GetClamped(index);

    /// <summary>-1 if the campaign has no such chapter.</summary>
    public int GetIndex(ChapterData chapter) => Array.IndexOf(_chapters, chapter);

    public ChapterData GetLastChapter() => _chapters[^1];
}
