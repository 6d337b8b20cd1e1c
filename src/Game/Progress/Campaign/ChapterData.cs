using LevelEditor;

namespace TobHelper;

public sealed record ChapterData(LocalizationKey TitleKey, ChapterConcepts Concept, string World, IReadOnlyList<LevelData> Levels)
{
    public int LevelCount => Levels.Count;

    /// <summary>The boss at the end of the chapter, or null.</summary>
    public EnemySettings Boss => GetLastLevel().stageSettings.waves.SelectMany(wave => wave.Bosses).LastOrDefault();

    /// <summary>Who waits at the end of the chapter: the boss or, without one, the strongest of the last wave.</summary>
    public EnemySettings Champion => Boss ?? GetLastLevel().stageSettings.waves[^1].spawns
        .SelectMany(spawn => spawn.enemies).MaxBy(enemy => enemy.stats.GetStatValue(1, StatType.Health));

    public LevelData GetLevel(int index) => Levels.GetClamped(index);

    public LevelData GetLastLevel() => Levels[^1];
}

public sealed record LevelData(LevelLayout layout, StageSettings stageSettings)
{
    public bool IsProcedural() => layout != null;
}
