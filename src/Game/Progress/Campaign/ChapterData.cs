using LevelEditor;

namespace TobHelper;

public sealed record ChapterData(LocalizationKey TitleKey, ChapterConcepts Concept, string World, IReadOnlyList<LevelData> Levels)
{
    public int LevelCount => Levels.Count;

    public LevelData GetLevel(int index) => Levels.GetClamped(index);

    public LevelData GetLastLevel() => Levels[^1];
}

/// <param name="giftHero">A hero whose first cards come with the last pack of the level, or none.</param>
/// <param name="giftSprinkler">The same for a sprinkler.</param>
public sealed record LevelData(LevelLayout layout, StageSettings stageSettings, SoldierType giftHero, SprinklerType giftSprinkler)
{
    public bool IsProcedural() => layout != null;
}
