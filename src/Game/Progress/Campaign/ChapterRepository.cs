namespace TobHelper;

/// <summary>The campaign as designers wrote it: its chapters with all their levels.</summary>
public sealed class ChapterRepository
{
    private readonly ChapterData[] _chapters;

    public ChapterRepository(EnemyRepository enemies, PlaceableSettingsRepository placeables)
    {
        Settings = CampaignSettings.Read();
        var levels = Table.Read<LevelRow>("levels.csv").ToLookup(level => level.Chapter);
        var waves = Table.Read<WaveRow>("waves.csv").ToLookup(wave => wave.Level);
        _chapters = [.. Settings.Chapters.Select((chapter, index) => new ChapterData(
            chapter.Title, chapter.Concept, chapter.World, [.. levels[index + 1].Select(level => ToLevel(level, chapter))]))];

        LevelData ToLevel(LevelRow level, ChapterSettings chapter) => new(
            level.ToLayout(chapter.World),
            level.ToStage(Settings, [.. waves[level.Level]], enemies, placeables));
    }

    public CampaignSettings Settings { get; }
    public int ChapterCount => _chapters.Length;

    public ChapterData GetChapter(int index) => _chapters.GetClamped(index);

    /// <summary>-1 if the campaign has no such chapter.</summary>
    public int GetIndex(ChapterData chapter) => Array.IndexOf(_chapters, chapter);

    public ChapterData GetLastChapter() => _chapters[^1];
}
