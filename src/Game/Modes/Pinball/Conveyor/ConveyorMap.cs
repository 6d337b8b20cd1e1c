namespace Sproutmere.Pinball;

/// <summary>Where everything stands on the second board: "conveyor" in content/art/pinball/pinball.json, in units of the physics and y up.</summary>
public sealed class ConveyorMap
{
    /// <summary>Designers measure ways and speeds of this board in smaller units than the physics.</summary>
    public const float DesignUnit = 60 / PinballMap.Unit;

    private readonly Drawing _board = Settings.ReadArt<Drawing>("pinball/pinball.json", "conveyor");

    public ConveyorMap() => SpawnPoints = _board.SpawnPoints.ToDictionary(point => point.Key, point => ToPoint(point.Value));

    public IReadOnlyDictionary<int, Vector2> SpawnPoints { get; }

    /// <summary>The next ball hangs here, and the others above it.</summary>
    public Vector2 Launch => ToPoint(_board.Launch);
    public float QueueStep => _board.QueueStep / PinballMap.Unit;

    /// <summary>Against the balls of the first board.</summary>
    public float BallScale => _board.BallScale * DesignUnit / (2 * PCBall.Radius);
    public float StripY => ToPoint(new(0, _board.StripY)).Y;

    /// <summary>A ball below lies in a crate.</summary>
    public float Floor => ToPoint(new(0, _board.Floor)).Y;
    public IEnumerable<Vector2[]> Walls => _board.Walls.Select(wall => wall.Select(ToPoint).ToArray());

    private static Vector2 ToPoint(Vector2 drawn) => (drawn with { Y = Screen.Height - drawn.Y }) / PinballMap.Unit;

    // Units of the screen, from its upper left corner.
    private sealed record Drawing
    {
        public Vector2 Launch { get; init; }
        [Between(0.1, 4)] public float BallScale { get; init; } = 1;
        [AtLeast(1)] public float QueueStep { get; init; } = 100;
        public float StripY { get; init; }
        public float Floor { get; init; }
        public IReadOnlyList<Vector2[]> Walls { get; init; } = [];
        public IReadOnlyDictionary<int, Vector2> SpawnPoints { get; init; } = new Dictionary<int, Vector2>();
    }
}
