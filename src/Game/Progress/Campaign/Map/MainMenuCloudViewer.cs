using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The clouds over the next world, with the level that unlocks it.</summary>
public sealed class MainMenuCloudViewer : Component
{
    private const float FadeHeight = 20;
    private const float DriftSpeed = 12; // units a second

    private Group _sign;
    private SceneObject _ground;
    private LocalizedRichText _worldText;
    private LocalizedRichText _unlocksAtText;

    public static MainMenuCloudViewer Template() => Ui.View<MainMenuCloudViewer>(cloud => Ui.Area(
        cloud._ground = Ui.Area(),
        Ui.Area().Size(0).Also(new Sprite { Picture = Art.Get("board/map-cloud") }),
        DriftingEdge().Size(1200, 112).CentreAt(0, -4),
        (cloud._sign = Ui.Group(Ui.Row(20,
            Ui.Image("icons/lock").Size(84),
            Ui.Column(-4, Align.Left,
                cloud._worldText = Ui.Label(world_with_number, 44),
                cloud._unlocksAtText = Ui.Label(unlocks_at_level, 30))))).Size(600, 110).CentreAt(-150, -118)).Size(0));

    /// <param name="chapter">The first chapter of that world. Only its edge is visible.</param>
    public void ActivateLockArea(ChapterData chapter, int worldIndex, int unlocksAtLevel)
    {
        _worldText.SetValue(worldIndex).SetText();
        _unlocksAtText.SetValue(unlocksAtLevel).SetText();
        _ground.DestroyChildren();
        _ground.With(Ui.Image($"board/map-{chapter.World}-{chapter.LevelCount}").At(bottom: -70));
    }

    private static Image DriftingEdge()
    {
        var edge = Ui.Image("board/map-cloud-edge").Also(new UIGlider(new(-DriftSpeed, 0)));
        edge.Fit = PictureFit.Tile;
        return edge;
    }

    // The sign fades out before it gets behind the counters at the top of the screen: both would be hard to read.
    protected override void OnUpdate()
    {
        _sign.Alpha = Math.Clamp((MainMenuProgressViewer.TitleFoot - _sign.Rect.WorldBox.Centre.Y) / FadeHeight, 0, 1);
    }
}
