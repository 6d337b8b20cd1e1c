namespace Sproutmere;

/// <summary>Prepares the pictures that the player sees first in a battle.</summary>
public sealed class BattlePictures(ChapterManager chapterManager, DeckManager deckManager, SoldierManager soldierManager)
{
    private static readonly string[] BoardArt =
        ["board/disc-*", "board/slot-*", "board/water-*", "board/yard-*", "board/farm-base", "board/mound", "board/sprinkler-basic*"];

    public Task Preload() => Task.WhenAll(
        Art.Preload(BoardArt),
        Art.Preload([WorldView.Template(chapterManager.GetCurrentLevelData().layout.background), .. Heroes()]));

    private IEnumerable<SceneObject> Heroes() =>
        from hero in deckManager.GetAllPlaceables(DeckType.Soldier)
        let path = soldierManager.GetVariantInfo(hero.soldierType).path
        select new SceneObject(path).Also(new Rig { Character = Cast.Get(path) });
}
