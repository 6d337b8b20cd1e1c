namespace Sproutmere.Pinball;

/// <summary>Where everything stands on the board: "board" in content/art/pinball/pinball.json, in units of the physics and y up.</summary>
public sealed class PinballMap
{
    /// <summary>Units of the screen in one of the physics.</summary>
    public const float Unit = 100;

    private readonly Drawing _board = Settings.ReadArt<Drawing>("pinball/pinball.json", "board");

    public PinballMap()
    {
        Holes = [.. _board.Holes.Select(hole => ToSpot(hole, hole.Kind))];
        Muzzle = ToPoint(_board.Spawn);
        Floor = ToPoint(new(0, _board.Floor)).Y;
    }

    /// <summary>From left to right.</summary>
    public IReadOnlyList<Spot> Holes { get; }

    public Vector2 Muzzle { get; }

    /// <summary>A ball below has left the board.</summary>
    public float Floor { get; }

    public Vector2 Corner => ToPoint(Vector2.Zero);
    public float BallRadius => _board.Ball / Unit;
    public IEnumerable<Line> Walls => _board.Walls.Select(ToLine);
    public Line Flap => ToLine(_board.Flap);
    public IEnumerable<Spot> Pins => Circles(_board.Pins, _board.PinRadius);
    public IEnumerable<Spot> Bumpers => Circles(_board.Bumpers, _board.BumperRadius);
    public Spot Rotor => ToSpot(_board.Rotor);
    public IEnumerable<Spot> Targets => _board.Targets.Select(target => ToSpot(target, target.Kind));
    public IEnumerable<Spot> Posts => _board.Posts.Select(post => ToSpot(post));

    /// <summary>In pairs from above, in units of the screen.</summary>
    public IEnumerable<Vector2[]> SideLights =>
        _board.SideLights.Select(pair => pair.Select(point => ToPoint(point) * Unit).ToArray());

    /// <summary>The number of the hole below a place, or null in the lane of the launcher.</summary>
    public int? HoleAt(float x)
    {
        for (var i = 0; i < Holes.Count; i++)
        {
            if (x < Holes[i].Point.X + Holes[i].Size / 2)
                return i;
        }

        return null;
    }

    /// <summary>Where on the screen the rewards of a hole come from.</summary>
    public Vector2 OriginOf(int hole) => Holes[hole].Point * Unit + new Vector2(0, 100);

    private static IEnumerable<Spot> Circles(IEnumerable<Vector2> points, float radius) =>
        points.Select(point => ToSpot(new(point.X, point.Y, radius)));

    private static Line ToLine(DrawnLine line) => new([.. line.Points.Select(ToPoint)], line.Half / Unit, line.Picture, line.Mirror);

    private static Spot ToSpot(DrawnSpot spot, string kind = null) => new(kind, ToPoint(new(spot.X, spot.Y)), spot.Size / Unit);

    private static Vector2 ToPoint(Vector2 drawn) => (drawn with { Y = Screen.Height - drawn.Y }) / Unit;

    public sealed record Line(Vector2[] Points, float HalfWidth, string Picture, bool IsMirrored);

    /// <param name="Size">A radius, half the width of a post, the whole of a hole.</param>
    public sealed record Spot(string Kind, Vector2 Point, float Size);

    // Units of the screen, from its upper left corner.
    private sealed record Drawing
    {
        public Vector2 Spawn { get; init; }
        public float Floor { get; init; }
        public float Ball { get; init; }
        public IReadOnlyList<DrawnLine> Walls { get; init; } = [];
        public DrawnLine Flap { get; init; } = new();
        public float PinRadius { get; init; }
        public IReadOnlyList<Vector2> Pins { get; init; } = [];
        public float BumperRadius { get; init; }
        public IReadOnlyList<Vector2> Bumpers { get; init; } = [];
        public DrawnSpot Rotor { get; init; } = new(0, 0, 1);
        public IReadOnlyList<DrawnTarget> Targets { get; init; } = [];
        public IReadOnlyList<DrawnSpot> Posts { get; init; } = [];
        public IReadOnlyList<DrawnHole> Holes { get; init; } = [];
        public IReadOnlyList<Vector2[]> SideLights { get; init; } = [];
    }

    private sealed record DrawnLine
    {
        public IReadOnlyList<Vector2> Points { get; init; } = [];
        [AtLeast(0)] public float Half { get; init; } // of its width
        [PictureName("pinball/{0}")] public string Picture { get; init; }
        public bool Mirror { get; init; }
    }

    [ListForm]
    private record DrawnSpot(float X, float Y, [AtLeast(1)] float Size);

    [ListForm]
    private sealed record DrawnHole([PictureName("pinball/hole-{0}")] string Kind, float X, float Y, [AtLeast(1)] float Size) : DrawnSpot(X, Y, Size);

    [ListForm]
    private sealed record DrawnTarget([PictureName("pinball/target-{0}-full")] string Kind, float X, float Y, [AtLeast(1)] float Size)
        : DrawnSpot(X, Y, Size);
}
