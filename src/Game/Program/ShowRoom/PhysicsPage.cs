/*
 * Drops balls through a pen of pins and bumpers that stands far from the screen and is seen
 * through a picture. Template builds the pen first and then the page around it; OnCreated joins
 * the buttons and presses to it, puts it into the scene and drops the first balls. Whatever stands
 * in the pen goes through Put, which takes places measured from the pen's corner, while AddBall
 * takes points of the world and converts them. The pen is active only between OnEnabled and
 * OnDisabled. Gravity belongs to the loop, not to this page, so leaving the page sets it downwards
 * again.
 */
namespace Sproutmere;

/// <summary>Balls that fall and bounce in a world of their own, which a picture shows.</summary>
internal sealed class PhysicsPage : TabContentUI
{
    private const float ArtScale = 0.01f; // a unit of the world is a metre, so that a ball is as large as an apple
    private const float BallRadius = 0.26f;
    private const int BallsAtOnce = 12;
    private const int MostBalls = 80;

    private static readonly Box Barn = new(-1000, 0, 10.8f, 13.7f); // far from everything on the screen

    private readonly SceneObject _barn = new("Barn");
    private readonly Queue<SceneObject> _balls = new();
    private WorldPicture _window;
    private BaseButton _dropButton;
    private BaseButton _turnButton;
    private Label _bounceText;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static PhysicsPage Template() => Ui.View<PhysicsPage>(page =>
    {
        page.Build();
        page._window = new WorldPicture { Subject = page._barn, View = Barn };
        return Exhibit.Page("ui/back-legendary", "Physics",
            Exhibit.Card("Bodies and colliders", "A Body falls, a Collider is hit. Press for more balls.",
                new SceneObject("Window", new UiRect()).Add(page._window).Height(1140),
                Ui.Row(20,
                    (page._dropButton = Ui.Button(Ui.Label("Drop", 44))).Grow(),
                    (page._turnButton = Ui.Button(Ui.Label("Upside down", 44), ButtonColor.Blue)).Grow(),
                    Ui.Pill("icons/star", page._bounceText = Ui.Label("0"), 76).Width(220))));
    });

    protected override void OnCreated()
    {
        var area = _window.Object.Add(new PointerArea());
        // The press is turned into metres by the ratio of heights: with the area 1140 high and the
        // barn 13.7, one unit is about 0.012 m. Added to the barn's centre, it gives a point of
        // the world, as AddBall expects.
        area.Pressed += () => AddBall(Barn.Centre + area.Rect.FromWorld(area.PointerPoint) * Barn.Height / area.Rect.Height);
        _dropButton.Clicked += Drop;
        _turnButton.Clicked += () => Loop.Physics.Gravity = -Loop.Physics.Gravity;
        _barn.Active = false; // until the page is shown
        Scene.Add(_barn);
        Drop();
    }

    protected override void OnEnabled() => _barn.Active = true;

    protected override void OnDisabled()
    {
        _barn.Active = false;
        // An even number of turns leaves gravity as it was, an odd number leaves it upwards. The
        // absolute value gives the same downward pull in both cases, with no need to remember the
        // turns.
        Loop.Physics.Gravity = new(0, -MathF.Abs(Loop.Physics.Gravity.Y));
    }

    private void Build()
    {
        _barn.Transform.LocalPoint = new(Barn.X, Barn.Y);
        Put("pinball/barn-back", new(0, Barn.Height + 2.1f));
        // The points are metres from the barn's corner. IsClosed joins the last to the first,
        // which makes the floor at 0.1; the arch above holds the balls when gravity is turned.
        _barn.Add(new PathCollider(new(0.5f, 0.1f), new(0.5f, 10), new(1.9f, 12.3f), new(5.4f, 13), new(8.9f, 12.3f), new(10.3f, 10), new(10.3f, 0.1f))
        {
            IsClosed = true,
            Bounce = 0.3f,
        });

        for (var row = 0; row < 4; row++)
        {
            // Odd rows have one pin more and start half a gap further left: five pins from 2.2 to
            // 8.6, then six from 1.4 to 9.4. So each row stands under the gaps of the one above.
            for (var i = 0; i < 5 + row % 2; i++)
                Put("pinball/pin", new(2.2f - row % 2 * 0.8f + i * 1.6f, 8.3f - row * 1.7f), new CircleCollider { Radius = 0.2f, Bounce = 0.5f });
        }

        foreach (var x in (float[])[2.7f, 5.4f, 8.1f])
        {
            var bumper = new CircleCollider { Radius = 0.52f, Bounce = 1.3f };
            // Put returns the outer object, but the sprite sits on its child, so it has to be
            // searched for.
            var sprite = Put("pinball/bumper", new(x, x == 5.4f ? 10.9f : 10), bumper).Find<Sprite>();
            bumper.Entered += _ => Bump(sprite);
        }
    }

    private void Bump(Sprite bumper)
    {
        _bounceText.Number++;
        // A bumper can be hit again while it still flashes. The running flash is brought to its
        // end first, so that two do not work on the same sprite.
        bumper.KillTweens(complete: true);
        bumper.FlashTo(Color.White, 0.08f).Loops(2, LoopType.Yoyo);
    }

    private void Drop()
    {
        for (var i = 0; i < BallsAtOnce; i++)
            AddBall(new Vector2(Barn.X, Barn.Y) + new Vector2(Loop.Random.Range(2.5f, 8.3f), 11.7f + i % 3 * 0.3f));
    }

    private void AddBall(Vector2 point)
    {
        // Put wants a place within the barn, so the corner that the callers added is taken away
        // again.
        var ball = Put("pinball/ball", point - new Vector2(Barn.X, Barn.Y), new CircleCollider { Radius = BallRadius, Bounce = 0.5f }, new Body());
        _balls.Enqueue(ball);
        // The ball that makes 81 pushes out the oldest, so at most 80 remain after each call.
        if (_balls.Count > MostBalls)
            _balls.Dequeue().Destroy();
    }

    /// <summary>
    /// The picture is a child with a scale of its own. The scale of 0.01 thus shrinks only the art,
    /// while collider radii on the outer object stay in metres.
    /// </summary>
    private SceneObject Put(string picture, Vector2 place, params ReadOnlySpan<Component> components)
    {
        var image = new SceneObject("Picture");
        image.Transform.LocalScale = new(ArtScale);
        image.Add(new Sprite { Picture = Art.Get(picture) });

        var thing = new SceneObject(picture);
        thing.Transform.LocalPoint = place;
        thing.Add(image);
        foreach (var component in components)
            thing.Add(component);
        return _barn.Add(thing);
    }
}
