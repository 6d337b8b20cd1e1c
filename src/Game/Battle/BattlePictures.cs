namespace Sproutmere;

/// <summary>Prepares the pictures that the player sees first in a battle.</summary>
public sealed class BattlePictures(
    ChapterManager chapterManager, GameModeManager gameModeManager, DeckManager deckManager, SoldierManager soldierManager)
{
    /// <summary>The folders of all pictures of battles.</summary>
    public static readonly IReadOnlyList<string> AllArt = ["ui", "icons", "fx", "rig", "board"];

    private static readonly string[] BoardArt =
        ["board/disc-*", "board/slot-*", "board/water-*", "board/yard-*", "board/farm-base", "board/mound", "board/sprinkler-basic*"];

    private string World => gameModeManager.Get(GameManager.Mode)?.World ?? chapterManager.GetCurrentLevelData().layout.background;

    /// <summary>A scene in which such a battle takes place.</summary>
    public static SceneEntry SceneOf(Func<SceneTemplate> template) =>
        new(template) { Art = AllArt, Prepare = services => services.Create<BattlePictures>().Preload() };

    public Task Preload() => Task.WhenAll(Art.Preload(BoardArt), Art.Preload([WorldView.Template(World), .. Heroes()]));

    private IEnumerable<SceneObject> Heroes() =>
        from hero in deckManager.GetAllPlaceables(DeckType.Soldier)
        let path = soldierManager.GetVariantInfo(hero.soldierType).path
        select new SceneObject(path).Also(new Rig { Character = Cast.Get(path) });
}
