using Newtonsoft.Json.Linq;

namespace Sproutmere.Pinball;

/// <summary>Where everything stands on the board: "board" in content/art/pinball/pinball.json, in units of the physics and y up.</summary>
public sealed class PinballMap
{
    /// <summary>Units of the screen in one of the physics.</summary>
    public const float Unit = 100;

    private readonly JToken _board = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/pinball/pinball.json")))["board"];

    public PinballMap()
    {
        Holes = [.. Spots("holes")];
        Muzzle = ToPoint(_board["spawn"]);
        Floor = ToPoint(0, (float)_board["floor"]).Y;
    }

    /// <summary>From left to right.</summary>
    public IReadOnlyList<Spot> Holes { get; }

    public Vector2 Muzzle { get; }

    /// <summary>A ball below has left the board.</summary>
    public float Floor { get; }

    public Vector2 Corner => ToPoint(0, 0);
    public float BallRadius => Length("ball");
    public IEnumerable<Line> Walls => _board["walls"].Select(ToLine);
    public Line Flap => ToLine(_board["flap"]);
    public IEnumerable<Spot> Pins => Circles("pins", "pinRadius");
    public IEnumerable<Spot> Bumpers => Circles("bumpers", "bumperRadius");
    public Spot Rotor => ToSpot(_board["rotor"]);
    public IEnumerable<Spot> Targets => Spots("targets");
    public IEnumerable<Spot> Posts => Spots("posts");

    /// <summary>In pairs from above, in units of the screen.</summary>
    public IEnumerable<Vector2[]> SideLights =>
        _board["sideLights"].Select(pair => new[] { ToPoint((float)pair[0], (float)pair[1]) * Unit, ToPoint((float)pair[2], (float)pair[3]) * Unit });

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

    private float Length(string name) => (float)_board[name] / Unit;

    private IEnumerable<Spot> Spots(string name) => _board[name].Select(ToSpot);

    private IEnumerable<Spot> Circles(string name, string radius) => _board[name].Select(point => new Spot(null, ToPoint(point), Length(radius)));

    private Line ToLine(JToken line) =>
        new([.. line["points"].Select(ToPoint)], (float)line["half"] / Unit, (string)line["picture"], (bool?)line["mirror"] ?? false);

    private Spot ToSpot(JToken spot) =>
        new((string)spot["kind"], ToPoint((float)spot["x"], (float)spot["y"]), (float)(spot["radius"] ?? spot["half"] ?? spot["width"]) / Unit);

    private Vector2 ToPoint(JToken pair) => ToPoint((float)pair[0], (float)pair[1]);

    private Vector2 ToPoint(float x, float y) => new Vector2(x, Screen.Height - y) / Unit;

    public sealed record Line(Vector2[] Points, float HalfWidth, string Picture, bool IsMirrored);

    /// <param name="Size">A radius, half the width of a post, the whole of a hole.</param>
    public sealed record Spot(string Kind, Vector2 Point, float Size);
}
