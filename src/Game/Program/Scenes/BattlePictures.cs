namespace Sproutmere;

/// <summary>Prepares the pictures that the player sees first in a battle.</summary>
public sealed class BattlePictures(
    ChapterManager chapterManager, GameModeManager gameModeManager, DeckManager deckManager, SoldierManager soldierManager)
{
    private static readonly string[] BoardArt =
        ["board/disc-*", "board/slot-*", "board/water-*", "board/yard-*", "board/farm-base", "board/mound", "board/sprinkler-basic*"];

    private string World => gameModeManager.Get(GameManager.Mode)?.World ?? chapterManager.GetCurrentLevelData().layout.background;

    public Task Preload() => Task.WhenAll(Art.Preload(BoardArt), Art.Preload([WorldView.Template(World), .. Heroes()]));

    private IEnumerable<SceneObject> Heroes() =>
        from hero in deckManager.GetAllPlaceables(DeckType.Soldier)
        let path = soldierManager.GetVariantInfo(hero.soldierType).path
        select new SceneObject(path).Also(new Rig { Character = Cast.Get(path) });
}
