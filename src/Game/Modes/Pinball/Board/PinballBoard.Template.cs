namespace Sproutmere.Pinball;

/// <summary>What lies behind the balls, and what they bounce off. The holes and all before them belong to the screen.</summary>
partial class PinballBoard
{
    // What lies above what.
    internal const int Ground = 0, Lights = 1, Things = 2, Trails = 3, Balls = 4;

    private readonly SceneObject _table = new("Table");

    public static PinballBoard Create(PinballBoardSettings settings)
    {
        var board = new SceneObject("Board").Add(new PinballBoard(settings));
        board.Build();
        return board;
    }

    /// <summary>A picture of the screen in the world of the physics.</summary>
    internal static Sprite Picture(string name, Vector2 point = default, int order = Things, bool isMirrored = false)
    {
        var picture = new Sprite { Picture = Art.Get(name), Order = order }.Put(point.X, point.Y);
        picture.Transform.LocalScale = new Vector2(isMirrored ? -1 : 1, 1) / PinballMap.Unit;
        return picture;
    }

    /// <summary>Shows the world of the physics as large as it was painted.</summary>
    internal static Camera ScreenCamera() =>
        new Camera { Size = Screen.Centre.Y / PinballMap.Unit }.Put(Screen.Centre.X / PinballMap.Unit, Screen.Centre.Y / PinballMap.Unit);

    private void Build()
    {
        Object.With(
            ScreenCamera(),
            Picture("pinball/scene", Map.Corner, Ground - 2),
            Picture("pinball/barn-back", Map.Corner, Ground - 1),
            Launcher.Template(Map.Muzzle),
            _table);

        foreach (var wall in Map.Walls)
        {
            AddWall(wall.HalfWidth, wall.Points);
            if (wall.Picture != null)
                Object.With(Picture($"pinball/{wall.Picture}", wall.Points[0], Ground, wall.IsMirrored));
        }

        AddWall(Map.Flap.HalfWidth, Map.Flap.Points, openWay: Vector2.UnitY).Add(new Flap(Map.Flap.Points[0]));

        foreach (var pin in Map.Pins)
            AddRound(pin, _settings.Bounce).Add(new Pin("pinball/pin") { Volume = 0.6f, Shine = 0.45f });
        foreach (var bumper in Map.Bumpers)
            AddRound(bumper, _settings.BumperBounce).Add(new Pin("pinball/bumper") { Pitch = 0.6f });
        foreach (var target in Map.Targets)
            AddRound(target, _settings.BumperBounce).Add(new TokenFillController(target.Kind));
        AddRound(Map.Rotor, _settings.BumperBounce).Add(new Pin("pinball/rotor") { Pitch = 0.75f, Ticks = 10 });

        foreach (var post in Map.Posts)
        {
            AddWall(post.Size, [post.Point, post.Point with { Y = Map.Floor - 1 }]);
            Object.With(Picture("pinball/post", post.Point));
        }
    }

    private SceneObject AddWall(float halfWidth, Vector2[] points, Vector2 openWay = default) => _table.Add(new SceneObject("Wall")).Also(
        new PathCollider(points) { HalfWidth = halfWidth, OpenWay = openWay, Bounce = _settings.Bounce, Friction = _settings.Friction });

    private SceneObject AddRound(PinballMap.Spot spot, float bounce)
    {
        var thing = _table.Add(new SceneObject("Round"));
        thing.Transform.LocalPoint = spot.Point;
        return thing.Also(new CircleCollider { Radius = spot.Size, Bounce = bounce, Friction = _settings.Friction });
    }
}
