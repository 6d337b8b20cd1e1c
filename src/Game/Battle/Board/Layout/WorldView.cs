namespace Sproutmere;

/// <summary>The ground of a battle, with the trees, fences and other things around it and the gate of the enemies.</summary>
public static class WorldView
{
    private const float LastProp = 1500; // buttons lie over what would stand lower in the picture

    private const float BoardPlace = 1150;
    private const float Overlap = 4; // else the sky shines through the edge

    /// <summary>The worlds in which there can be a chapter.</summary>
    public static IEnumerable<string> Names =>
        Worlds.Read().Keys.Where(world => Art.Exists($"board/chapter-{world}-back"));

    /// <summary>Where a point in the picture of a field, counted from its upper left corner, is in the world.</summary>
    public static Vector2 PointAt(float x, float y) => PointAt(x, y, BoardPlace, BoardShape.StandingScale);

    /// <param name="world">One of content/art/board/world.json.</param>
    public static SceneObject Template(string world)
    {
        var description = Worlds.Read()[world];
        var field = Art.Get($"board/{description.Field}");
        var (middle, scale, gate) = (description.BoardPlace, BoardShape.Scale / description.BoardScale, description.Gate);
        var props = description.FieldProps.Append(gate)
            .Where(prop => prop != null && prop.Y < LastProp + middle - BoardPlace)
            .Select(prop => Picture(Art.Get($"board/{prop.Picture}"), prop.X, prop.Y, new(prop.Scale), prop == gate ? BoardLayers.Gate : 0));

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

    private static Vector2 PointAt(float x, float y, float middle, float scale) => new Vector2(x - Screen.Width / 2, middle - y) * scale;

    private sealed record World
    {
        [PictureName("board/{0}")] public string Field { get; init; } = "field";

        /// <summary>Null where enemies come from elsewhere.</summary>
        public Prop Gate { get; init; }
        public IReadOnlyList<Prop> FieldProps { get; init; } = [];

        /// <summary>How far the first board lies below the upper edge of the picture.</summary>
        [Between(0, 1920)] public float BoardPlace { get; init; } = WorldView.BoardPlace;

        /// <summary>The size of its pictures here.</summary>
        [Between(0.5, 1.5)] public float BoardScale { get; init; } = BoardShape.Scale / BoardShape.StandingScale;
    }

    private sealed class Worlds : Dictionary<string, World>
    {
        public static Worlds Read() => Settings.ReadArt<Worlds>("board/world.json", "worlds");
    }
}
