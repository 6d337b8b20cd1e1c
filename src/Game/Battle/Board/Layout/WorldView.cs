using Newtonsoft.Json.Linq;

namespace Sproutmere;

/// <summary>The ground of a battle, with the trees, fences and other things around it and the gate of the enemies.</summary>
public static class WorldView
{
    private const float LastProp = 1500; // buttons lie over what would stand lower in the picture

    private const float BoardPlace = 1150;
    private const float Overlap = 4; // else the sky shines through the edge

    /// <summary>The worlds in which there can be a chapter.</summary>
    public static IEnumerable<string> Names =>
        ((JObject)ReadWorlds()).Properties().Select(world => world.Name).Where(world => Art.Exists($"board/chapter-{world}-back"));

    /// <summary>Where a point in the picture of a field, counted from its upper left corner, is in the world.</summary>
    public static Vector2 PointAt(float x, float y) => PointAt(x, y, BoardPlace, BoardShape.StandingScale);

    /// <param name="world">One of content/art/board/world.json.</param>
    public static SceneObject Template(string world)
    {
        var description = ReadWorlds()[world];
        var field = Art.Get($"board/{description["field"]}");
        var middle = (float?)description["boardPlace"] ?? BoardPlace;
        var scale = BoardShape.Scale / (float?)description["boardScale"] ?? BoardShape.StandingScale;
        var gate = description["gate"];
        var props = description["fieldProps"].Append(gate)
            .Where(prop => prop != null && (float)prop[2] < LastProp + middle - BoardPlace)
            .Select(prop => Picture(Art.Get($"board/{prop[0]}"), (float)prop[1], (float)prop[2], new((float)prop[3]), prop == gate ? BoardLayers.Gate : 0));

        // Beyond its edges, where the camera also looks, if only while it shakes, the field goes on as in a mirror.
        return new SceneObject("World")
            .With(
                Picture(field, 0, 0, Vector2.One, BoardLayers.Field),
                Picture(field, 0, Overlap, new(1, -1), BoardLayers.Field - 1),
                Picture(field, 0, 2 * field.Size.Y - Overlap, new(1, -1), BoardLayers.Field - 1),
                Picture(field, Overlap, 0, new(-1, 1), BoardLayers.Field - 1),
                Picture(field, 2 * field.Size.X - Overlap, 0, new(-1, 1), BoardLayers.Field - 1))
            .With([.. props]);

        SceneObject Picture(Picture picture, float x, float y, Vector2 size, int layer)
        {
            var thing = new SceneObject(picture.Name);
            thing.Transform.LocalPoint = PointAt(x, y, middle, scale);
            thing.Transform.LocalScale = size * scale;
            thing.Add(new Sprite { Picture = picture, Layer = layer });
            return thing;
        }
    }

    private static JToken ReadWorlds() => JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/world.json")))["worlds"];

    private static Vector2 PointAt(float x, float y, float middle, float scale) => new Vector2(x - Screen.Width / 2, middle - y) * scale;
}
