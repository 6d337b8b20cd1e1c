using static TobHelper.LocalizationKey;

namespace Sproutmere;

public enum LevelProgressStatus
{
    Undefined = 0,
    Passed = 1,
    Current = 2,

    /// <summary>In a chapter to come.</summary>
    Next = 3,
    CurrentChapterNext = 4,
}

/// <summary>A level on the map: a stone on the road with its number, and a warning if it is hard.</summary>
public sealed class LevelProgressItem : Component
{
    private const float LargeScale = 1.2f; // the stone of the current level is larger; a hard one grows to its size

    private readonly Sprite _image = new();
    private SceneObject _stone;
    private Label _levelText;
    private DifficultyType _difficulty;

    /// <summary>Warns of a hard level. It lies in front of all stones, or the horns of the one below would hide the word.</summary>
    public SceneObject Banner { get; } = Ui.Area(Ui.Label(difficulty_hard, 30).On("icons/rarity/tag-mythical", new(20, 0, 20, 4))
        .Size(148, 48).CentreAt(0, 68)).Size(0).Hidden();

    public static LevelProgressItem Template() => Ui.View<LevelProgressItem>(level => Ui.Area(
        level._stone = Ui.Area(level._levelText = Ui.Label("", 50)).Size(0).Also(level._image)).Size(0));

    public void SetLevel(int level, DifficultyType difficulty)
    {
        _difficulty = difficulty;
        _levelText.Number = level;
    }

    public void SetStatus(LevelProgressStatus status)
    {
        var isHard = _difficulty >= DifficultyType.Hard && status != LevelProgressStatus.Passed;
        Banner.Active = isHard;
        _stone.Transform.LocalScale = new(isHard && status == LevelProgressStatus.Current ? LargeScale : 1);
        _image.Picture = Art.Get("icons/map/" + status switch
        {
            LevelProgressStatus.Passed => "passed",
            _ when _difficulty == DifficultyType.VeryHard => "very-hard",
            _ when isHard => "hard",
            LevelProgressStatus.Current => "current",
            _ => "next",
        });
    }
}
