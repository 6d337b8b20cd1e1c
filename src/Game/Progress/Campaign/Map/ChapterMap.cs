using Newtonsoft.Json.Linq;

namespace Sproutmere;

/// <summary>
/// Knows where everything stands on the map of a chapter: "map" in content/art/board/world.json. Points count from the lower left
/// corner of the chapter.
/// </summary>
public sealed class ChapterMap
{
    private readonly JToken _map =
        JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/world.json")))["map"];

    public float HeightOf(int levels) => (float)Plan(levels)["height"];

    public Vector2[] LevelsOf(int levels) => [.. Plan(levels)["levels"].Select(ToPoint)];

    public Vector2 PackOf(int levels) => ToPoint(Plan(levels)["pack"]);

    public Vector2 BonusOf(int levels) => ToPoint(Plan(levels)["bonus"]);

    public (Vector2 Point, float Scale) BossOf(int levels) => (ToPoint(Plan(levels)["boss"]), (float)Plan(levels)["boss"][2]);

    /// <summary>What stands beside the road, the farthest first, and how high each thing is.</summary>
    public (SceneObject Thing, float Height)[] PropsOf(string world, int levels) =>
    [
        .. from prop in Plan(levels)["props"].Zip(_map["props"][world], (place, picture) => (Place: place, Picture: (string)picture))
           orderby (float)prop.Place[1] descending
           select Standing($"board/{prop.Picture}", ToPoint(prop.Place), (float)prop.Place[2]),
    ];

    private static (SceneObject, float) Standing(string name, Vector2 point, float scale)
    {
        var picture = Art.Get(name);
        var prop = Ui.Scaled(scale, Ui.Area().Size(0).Also(new Sprite { Picture = picture })).Size(0).At(left: point.X, bottom: point.Y);
        return (prop, scale * (picture.Size.Y - picture.Pivot.Y));
    }

    private static Vector2 ToPoint(JToken point) => new((float)point[0], (float)point[1]);

    private JToken Plan(int levels) => _map[$"{levels}"]
        ?? throw new ArgumentException($"The map has no chapters of {levels} levels.", nameof(levels));
}
