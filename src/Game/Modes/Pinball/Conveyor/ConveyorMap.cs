using Newtonsoft.Json.Linq;

namespace Sproutmere.Pinball;

/// <summary>Where everything stands on the second board: "conveyor" in content/art/pinball/pinball.json, in units of the physics and y up.</summary>
public sealed class ConveyorMap
{
    /// <summary>Designers measure ways and speeds of this board in smaller units than the physics.</summary>
    public const float DesignUnit = 60 / PinballMap.Unit;

    private readonly JToken _board = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/pinball/pinball.json")))["conveyor"];

    public ConveyorMap() => SpawnPoints = _board["spawnPoints"].ToDictionary(point => (int)point["id"], point => ToPoint(point["x"], point["y"]));

    public IReadOnlyDictionary<int, Vector2> SpawnPoints { get; }

    /// <summary>The next ball hangs here, and the others above it.</summary>
    public Vector2 Launch => ToPoint(_board["launch"][0], _board["launch"][1]);
    public float QueueStep => (float)_board["queueStep"] / PinballMap.Unit;

    /// <summary>Against the balls of the first board.</summary>
    public float BallScale => (float)_board["ballScale"] * DesignUnit / (2 * PCBall.Radius);
    public float StripY => ToPoint(0, _board["stripY"]).Y;

    /// <summary>A ball below lies in a crate.</summary>
    public float Floor => ToPoint(0, _board["floor"]).Y;
    public IEnumerable<Vector2[]> Walls => _board["walls"].Select(wall => new[] { ToPoint(wall[0], wall[1]), ToPoint(wall[2], wall[3]) });

    private static Vector2 ToPoint(JToken x, JToken y) => new Vector2((float)x, Screen.Height - (float)y) / PinballMap.Unit;
}
