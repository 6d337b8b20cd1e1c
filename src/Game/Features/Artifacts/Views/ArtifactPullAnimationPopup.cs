namespace Sproutmere;

/// <summary>The mole digs until it hits upon something. What it finds has been decided before.</summary>
public sealed class ArtifactPullAnimationPopup : IPopup, IOnDemand
{
    private const int Strokes = 5;
    private const float StrokeSeconds = 0.5f;
    private const float Depth = 40; // units a stroke
    private const float SecondsOfWhite = 0.3f;

    private Animator _mole;
    private SceneObject _ground;
    private Image _rays;
    private Image _shape;
    private Patch _white;
    private Particles _clods;
    private HapticManager _hapticManager;
    private Action _onFound;

    protected override Action WayBack => () => { };

    protected override float FadeDurationHide => 0.4f;

    public static SceneObject Template() => Ui.Overlay<ArtifactPullAnimationPopup>(popup =>
    [
        Ui.Area(
            Ui.Image("board/chapter-meadow-back").At(top: -430),
            Ui.Patch(Color.Parse("#5C322C")).At(0, 1400, 0, 0),
            popup._ground = Ui.Area(
                Ui.Image("ui/dig-ground").At(top: 600),
                Ui.Image("ui/dig-pit").Size(640, 560).CentreAt(540, 880),
                (popup._rays = Ui.Rays(1000, Color.Parse("#FFE9A3"))).CentreAt(600, 1390),
                (popup._shape = Ui.Image("icons/artifact")).Size(270).CentreAt(600, 1390)
                    .With(Ui.Label("?", new TextStyle { Size = 130, Fill = Color.Parse("#FFD75E") }))),
            (popup._clods = Ui.Effect("dig")).CentreAt(540, 1200),
            Ui.Figure("mole", 400).Also(popup._mole = new Animator { IsUnscaled = true }).CentreAt(500, 1100),
            (popup._white = Ui.Patch(Color.White)).Fill()).Solid(),
    ]);

    public void Construct(HapticManager hapticManager) => _hapticManager = hapticManager;

    /// <param name="onFound">Shows the find, which comes out of the white.</param>
    public void Dig(Action onFound)
    {
        _onFound = onFound;
        Show();
    }

    protected override void OnInit()
    {
        _mole.HitReached += Strike;
        _shape.Look = ArtifactPullView.Shadow;
    }

    protected override void OnBeforeShow()
    {
        _white.Color = Color.White.WithAlpha(0);
        ((UiRect)_ground.Transform).AnchoredPosition = Vector2.Zero;
        _rays.Transform.LocalScale = new(0.5f);
        _mole.Idle = "dig";
        this.Sequence()
            .Append(_rays.Transform.ScaleTo(1.2f, Strokes * StrokeSeconds))
            .Insert(Strokes * StrokeSeconds - 0.2f, this.Animate(0, 1, 0.2f, alpha => _white.Color = Color.White.WithAlpha(alpha)))
            .Unscaled().Then(() =>
            {
                _onFound();
                this.After(SecondsOfWhite, Hide).Unscaled();
            });
    }

    private void Strike()
    {
        _clods.Play();
        AudioManager.Instance.PlaySound(AudioType.Shovel_Dig);
        _hapticManager.Vibrate(HapticType.Light);
        var ground = (UiRect)_ground.Transform;
        ground.MoveAnchoredYTo(ground.AnchoredPosition.Y + Depth, 0.2f).Ease(Ease.OutQuad).Unscaled();
    }
}
