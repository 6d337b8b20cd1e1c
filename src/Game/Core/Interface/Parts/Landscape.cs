namespace Sproutmere;

partial class Ui
{
    /// <summary>A view of a world with figures in it. What sticks out is cut off.</summary>
    /// <param name="world">As in "board/chapter-meadow-back".</param>
    public static SceneObject Landscape(string world, params ReadOnlySpan<SceneObject> inside) => Area(
            Image($"board/chapter-{world}-back").At(left: 0, right: 0, bottom: -560).Height(1520),
            Image($"board/chapter-{world}-front").At(left: 0, right: 0, bottom: -560).Height(1520))
        .With(inside).Also(new Clip { Corner = 24 });

    /// <summary>Puts a view into a white frame.</summary>
    public static SceneObject Framed(SceneObject view) => Area(Image("ui/panel").Fill(), view.At(11, 11, 11, 18));
}
