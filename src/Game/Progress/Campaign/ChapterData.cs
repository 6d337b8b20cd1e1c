using LevelEditor;

namespace TobHelper;

public sealed record ChapterData(LocalizationKey TitleKey, ChapterConcepts Concept, string World, IReadOnlyList<LevelData> Levels)
{
    public int LevelCount => Levels.Count;

    /// <summary>The boss at the end of the chapter, or null.</summary>
    public EnemySettings Boss => GetLastLevel().stageSettings.waves.SelectMany(wave => wave.Bosses).LastOrDefault();

    public LevelData GetLevel(int index) => Levels.GetClamped(index);

    public LevelData GetLastLevel() => Levels[^1];
}

public sealed record LevelData(LevelLayout layout, StageSettings stageSettings)
{
    public bool IsProcedural() => layout != null;
}
