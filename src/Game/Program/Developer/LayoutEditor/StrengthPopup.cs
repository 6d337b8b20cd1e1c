namespace Sproutmere;

/// <summary>The numbers of a level, and its place in the campaign.</summary>
public sealed class StrengthPopup : IPopup, IOnDemand
{
    private Grid _fields;
    private LevelDesk _desk;

    public static SceneObject Template() => Ui.Popup<StrengthPopup>(popup =>
    [
        Ui.Title(Ui.Label("Strength", 60), "blue"),
        popup._fields = Ui.Grid(2, 16),
        Ui.Sentence("Chapter 0 is for levels that are not in the campaign yet.", 28),
    ]);

    internal void Construct(LevelDesk desk) => _desk = desk;

    protected override void OnBeforeShow()
    {
        _fields.Object.DestroyChildren();
        var level = _desk.Draft.Level;
        _fields.With(
            Field("Enemy level", level.EnemyLevel, number => _desk.Draft.Level with { EnemyLevel = Math.Max(1, number) }),
            Field("Health of a farm", level.BaseHealth, number => _desk.Draft.Level with { BaseHealth = Math.Max(1, number) }),
            Field("Coins at the start", level.StartMoney, number => _desk.Draft.Level with { StartMoney = Math.Max(0, number) }),
            Field("Difficulty, 1 to 4", (int)level.Difficulty, number => _desk.Draft.Level with { Difficulty = (DifficultyType)Math.Clamp(number, 1, 4) }),
            Field("Chapter", level.Chapter, number => _desk.Draft.Level with { Chapter = Math.Clamp(number, 0, GameTables.OfTheGame.Chapters.ChapterCount) }));
    }

    private SceneObject Field(string name, int value, Func<int, LevelRow> change) =>
        NamedField.Template(name, $"{value}", text => _desk.Change(change(ShortForm.Number(text)))).Size(390, 112);
}
