/*
 * Runs a world with its own camera behind the page's cards and drops a ball into it whenever a
 * cooldown ends. OnCreated builds the world and links the cooldown to the ring, the balls and the
 * buttons. OnEnabled wakes the world and starts the cooldown; from then on DropBall restarts it
 * each time, until OnDisabled stops it. Balls are children of _world, so their places are measured
 * from Middle, while searches in the physics use points of the world.
 */
namespace Sproutmere;

/// <summary>A small world behind the screen, with a camera of its own. Every few seconds a ball falls into it.</summary>
internal sealed class WorldPage : TabContentUI
{
    private const float ArtScale = 0.01f; // a unit of the world is a metre
    private const float GroundScale = 1.3f * ArtScale; // reaches beyond the screen when the camera turns
    private const float BallRadius = 0.26f;
    private const float SecondsPerBall = 3;
    private const float BallSeconds = 40; // until it goes by itself
    private const float ProgressPerBall = 0.3f;
    private const float Near = 0.7f; // of what the camera shows otherwise
    private const float Turn = 8; // degrees
    private const float TurnSeconds = 0.6f;

    private static readonly Vector2 Middle = new(3000, 0); // far from the other pages
    /// <summary>
    /// Half the screen's height in metres, as the camera's size: a height of 2000 units would give
    /// 10.
    /// </summary>
    private static readonly float WholeView = Screen.Height * ArtScale / 2;

    private readonly SceneObject _world = new("World");
    private readonly Camera _camera = new() { Size = WholeView };
    private readonly ScreenBoxColldier2D _sight = new();
    private readonly Cooldown _nextBall = new(SecondsPerBall);
    private readonly PointerArea _touch = new();
    private readonly Sprite _sky = new() { Picture = Art.Get("board/chapter-orchard-back") };
    private readonly Sprite _hill = new() { Picture = Art.Get("board/chapter-orchard-front"), Layer = 1 };
    private readonly Sprite _star = new() { Picture = Art.Get("icons/star"), Layer = 2 };
    private MaterialChanger _evening;
    private ProgressBar _progress;
    private Image _ring;
    private Label _inSightText;
    private BaseButton _restartButton;
    private BaseButton _nearButton;
    private BaseButton _turnButton;
    private BaseButton _eveningButton;
    private bool _isEvening;

    public override TabContentType TabContentType => TabContentType.Undefined;

    /// <summary>
    /// The touch area comes first, so the cards lie above it and take their own presses. The star's
    /// copy comes last and thus stands above the cards.
    /// </summary>
    public static WorldPage Template() => Ui.View<WorldPage>(page => Ui.Area(
        Ui.Area().Also(page._touch),
        Exhibit.Heading("World"),
        (page._progress = ProgressBar.Template(640)).At(top: 196),
        Exhibit.Card("Camera, Cooldown, ProgressBar", "The ring brings the next ball. Press one, and it goes. The star shines through cards.",
            Ui.Row(16,
                Ui.Area(Ui.Image("ui/ring-track").Fill(), (page._ring = Ui.Image("ui/ring-fill", FillFrom.TopClockwise)).Fill()).Size(116),
                (page._restartButton = Ui.Button(Ui.Label("Restart", 40))).Grow(),
                Ui.Pill("icons/eye", page._inSightText = Ui.Label("0"), 76).Width(190)),
            Ui.Row(16,
                (page._nearButton = Ui.Button(Ui.Label("Near", 40), ButtonColor.Blue)).Grow(),
                (page._turnButton = Ui.Button(Ui.Label("Turn", 40), ButtonColor.Blue)).Grow(),
                (page._eveningButton = Ui.Button(Ui.Label("Evening", 40), ButtonColor.Blue)).Grow())).At(left: 24, right: 24, bottom: 216),
        Ui.Image("icons/star").Also(new WorldSpriteToUI(page._star))));

    protected override void OnCreated()
    {
        Build();
        // Each entry has a sprite, its present picture and the one for the evening. The present
        // ones are read here, before anything is switched, so that they can be brought back.
        _evening = new()
        {
            Values =
            [
                new(_sky, _sky.Picture, Art.Get("board/chapter-graveyard-back")),
                new(_hill, _hill.Picture, Art.Get("board/chapter-graveyard-front")),
            ],
            ChangeSkybox = Color.Parse("#3A2A7090"),
        };
        _touch.Pressed += TakeBall;
        _restartButton.Clicked += _nextBall.Restart;
        // The size itself tells the state: anything below the whole view goes back to it,
        // otherwise the view shrinks to 0.7 of it.
        _nearButton.Clicked += () => _camera.Size = _camera.Size < WholeView ? WholeView : WholeView * Near;
        // Pressed in the middle of a turn, the rotation is no longer 0, so the camera goes back
        // upright.
        _turnButton.Clicked += () => _camera.Transform.RotateTo(_camera.Transform.Rotation == 0 ? Turn : 0, TurnSeconds);
        _eveningButton.Clicked += SwitchEvening;
        // Remaining is read only when the ring is full, 0.2 seconds after the start. It then
        // empties in about 2.8 seconds and is done together with the cooldown of 3.
        _nextBall.OnStartSignal += () => _ring.FillTo(1, 0.2f).Then(() => _ring.FillTo(0, _nextBall.Remaining).Ease(Ease.Linear));
        // Without this the ring would go on emptying after the cooldown has stopped.
        _nextBall.OnStopSignal += () => _ring.KillTweens();
        _nextBall.OnFinishSignal += DropBall;
        _sight.Box.Entered += collider => _inSightText.Number += collider.Body == null ? 0 : 1; // the edges are always there
        // Uses the same test as Entered, so that what was not counted on the way in is not taken
        // off on the way out.
        _sight.Box.Exited += collider => _inSightText.Number -= collider.Body == null ? 0 : 1;
    }

    protected override void OnEnabled()
    {
        _world.Active = true;
        _nextBall.Restart();
    }

    protected override void OnDisabled()
    {
        _nextBall.Stop();
        _world.Active = false;
        // Goes through SwitchEvening so that _isEvening stays true to the pictures, and the page
        // opens by day the next time.
        if (_isEvening)
            SwitchEvening();
    }

    private void Build()
    {
        _world.Transform.LocalPoint = Middle;
        // The upper left corner of a picture centred on Middle: a screen of 1080 by 1920 would
        // give (-7.02, 12.48).
        var corner = new Vector2(-Screen.Width, Screen.Height) / 2 * GroundScale;
        _world.With(
            new SceneObject("Camera").Add(_camera),
            _sky.Put(corner.X, corner.Y, GroundScale),
            _hill.Put(corner.X, corner.Y, GroundScale),
            new SceneObject("Edges").Add(new ScreenEdgeCollider2D { Margin = new(0, 130, 0, 700) }),
            new SceneObject("Sight").Add(_sight),
            new Rig { Character = Cast.Get("carrot"), Layer = 2 }.Put(-3, -1.6f, ArtScale).Also(new Animator()).Also(new BasicBillboard()),
            _star.Put(3, 5, ArtScale));
        // Five seconds down from 5 to -6 and five back, without end. WorldSpriteToUI follows this
        // star with its copy on the screen.
        _star.Transform.MoveLocalTo(new Vector2(3, -6), 5).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo);
        _world.Active = false; // until the page is shown
        Scene.Add(_world);
    }

    private void DropBall()
    {
        // If no place is found, this round brings no ball, but the progress and the next cooldown
        // below go on.
        if (GameUtilities.RandomPoint(Middle + new Vector2(0, 4), 3, out var place))
        {
            var picture = new Sprite { Picture = Art.Get("pinball/ball"), Layer = 2 }.Put(scale: ArtScale);
            var ball = new SceneObject("Ball").With(picture)
                .Also(new CircleCollider { Radius = BallRadius, Bounce = 0.5f }).Also(new Body()).Also(new Deactivater(BallSeconds));
            // The place found is a point of the world; as a child of _world the ball needs it
            // measured from Middle.
            ball.Transform.LocalPoint = place - Middle;
            _world.Add(ball);
        }

        _progress.Fill(ProgressPerBall);
        // A cooldown ends once, so this restart is what keeps the balls coming.
        _nextBall.Restart();
    }

    private void TakeBall()
    {
        var found = new List<Collider>();
        // Searches a circle as large as a ball, so a press up to 0.26 m beside its edge still
        // finds it.
        Loop.Physics.FindInCircle(Loop.Display.ToWorld(_touch.PointerPoint), BallRadius, found);
        // Edges and the box of sight may be found too; asking for a circle passes over them. With
        // no ball there, nothing happens.
        found.Find(collider => collider is CircleCollider)?.Object.DestroyScale();
    }

    private void SwitchEvening()
    {
        _isEvening = !_isEvening;
        if (_isEvening)
            _evening.ChangeMaterial();
        else
            _evening.DefaultMaterial();
    }
}
