using Newtonsoft.Json.Linq;

namespace Sproutmere;

/// <summary>The ground of a battle, with the trees, fences and other things around it and the gate of the enemies.</summary>
public static class WorldView
{
    private const float LastProp = 1500; // buttons lie over what would stand lower in the picture

    private const float BoardPlace = 1150;

    /// <summary>Where a point in the picture of a field, counted from its upper left corner, is in the world.</summary>
    /// <param name="middle">The height of the first board in the picture.</param>
    public static Vector2 PointAt(float x, float y, float middle = BoardPlace) =>
        new Vector2(x - Screen.Width / 2, middle - y) * BoardShape.StandingScale;

    /// <param name="world">One of content/art/board/world.json.</param>
    public static SceneObject Template(string world)
    {
        var file = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/world.json")));
        var description = file["worlds"][world];
        var field = Art.Get($"board/{description["field"]}");
        var middle = (float?)description["boardPlace"] ?? BoardPlace;
        var props = description["fieldProps"].Append(description["gate"])
            .Where(prop => prop != null && (float)prop[2] < LastProp + middle - BoardPlace)
            .Select(prop => Picture(Art.Get($"board/{prop[0]}"), PointAt((float)prop[1], (float)prop[2], middle), new((float)prop[3]), 0));

        // Above and below its edges, where the camera also looks, the field goes on as in a mirror.
        return new SceneObject("World")
            .With(
                Picture(field, PointAt(0, 0, middle), Vector2.One, BoardLayers.Field),
                Picture(field, PointAt(0, 0, middle), new(1, -1), BoardLayers.Field - 1),
                Picture(field, PointAt(0, 2 * field.Size.Y, middle), new(1, -1), BoardLayers.Field - 1))
            .With([.. props]);
    }

    private static SceneObject Picture(Picture picture, Vector2 point, Vector2 scale, int layer)
    {
        var thing = new SceneObject(picture.Name);
        thing.Transform.LocalPoint = point;
        thing.Transform.LocalScale = scale * BoardShape.StandingScale;
        thing.Add(new Sprite { Picture = picture, Layer = layer });
        return thing;
    }
}
