using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Explains the farm once more.</summary>
public sealed class FarmInfoPopup : IPopup, IOnDemand
{
    public static SceneObject Template() => Ui.Popup<FarmInfoPopup>(_ =>
    [
        Ui.Title(farm_help),
        Card(farm_welcome_tutorial,
            Thing("board/crop-strawberry-1", 110, 196), Thing("board/farm-mound", 110, 200), Thing("icons/clock", 196, 84)),
        Card(farm_fertilize_tutorial, Thing("board/crop-strawberry-3", 140, 200), Thing("icons/fertilizer", 64, 84)),
        Card(farm_feed_tutorial, Animal(), Thing("icons/farm/crate", 62, 178)),
    ]);

    private static Row Card(LocalizationKey text, params ReadOnlySpan<SceneObject> picture) =>
        Ui.Row(28,
            Ui.Area(Ui.Image("board/farm-meadow").At(bottom: -60)).With(picture).Size(280, 240).Also(new Clip { Corner = 28 }),
            Ui.Words(text, 36).Grow())
        .On("ui/panel", new(14, 14, 24, 22)).Height(276);

    private static SceneObject Thing(string picture, float x, float y) =>
        Ui.Area(new Sprite { Picture = Art.Get(picture) }.Put(scale: 0.8f)).Size(0).CentreAt(x, y);

    private static SceneObject Animal()
    {
        var animal = Ui.Figure("pig", 180).Also(new Animator { IsUnscaled = true }).CentreAt(176, 214);
        animal.Swap("eyes", "face/eyes-happy");
        return animal;
    }
}
