using Newtonsoft.Json.Linq;

namespace Sproutmere.LuckyRoll;

/// <summary>
/// Where everything stands on the dice board: content/art/dice/dice.json. Points count from the upper left corner of the screen, those
/// of the treasury from its own.
/// </summary>
public sealed class LuckyRollMap
{
    private readonly JObject _map = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/dice/dice.json")));

    /// <summary>The middle of each tile, in the order of the road.</summary>
    public IReadOnlyList<Vector2> Tiles => field ??= ToPoints(_map["board"]["slots"]);

    public Vector2 Treasury => new((float)_map["treasury"]["x"], (float)_map["treasury"]["y"]);

    public IReadOnlyList<Vector2> TreasurySlots => ToPoints(_map["treasury"]["slots"]);

    public IReadOnlyList<Vector2> TreasuryLights => ToPoints(_map["treasury"]["lights"]);

    public Vector2 PadOf(DiceType type) => ToPoint(_map["pads"][type == DiceType.Golden ? "golden" : "normal"]);

    private static IReadOnlyList<Vector2> ToPoints(JToken points) => [.. points.Select(ToPoint)];

    private static Vector2 ToPoint(JToken numbers) => new((float)numbers[0], (float)numbers[1]);
}
