namespace Sproutmere;

/// <summary>
/// Knows where everything stands on the map of a chapter: "map" in content/art/board/world.json. Points count from the lower left
/// corner of the chapter.
/// </summary>
public sealed class ChapterMap
{
    private readonly Drawing _map = Drawing.Read();

    public float HeightOf(int levels) => Find(levels).Height;

    public IReadOnlyList<Vector2> LevelsOf(int levels) => Find(levels).Levels;

    public Vector2 PackOf(int levels) => Find(levels).Pack;

    public Vector2 BonusOf(int levels) => Find(levels).Bonus;

    public Place BossOf(int levels) => Find(levels).Boss;

    /// <summary>What stands beside the road, the farthest first, and how high each thing is.</summary>
    public (SceneObject Thing, float Height)[] PropsOf(string world, int levels) =>
    [
        .. from prop in Find(levels).Props.Zip(_map.Props[world], (place, picture) => (Place: place, Picture: picture))
           orderby prop.Place.Y descending
           select Standing($"board/{prop.Picture}", prop.Place),
    ];

    private static (SceneObject, float) Standing(string name, Place place)
    {
        var picture = Art.Get(name);
        var prop = Ui.Scaled(place.Scale, Ui.Area().Size(0).Also(new Sprite { Picture = picture })).Size(0).At(left: place.X, bottom: place.Y);
        return (prop, place.Scale * (picture.Size.Y - picture.Pivot.Y));
    }

    private Plan Find(int levels) => _map.Plans.GetValueOrDefault(levels)
        ?? throw new ArgumentException($"The map has no chapters of {levels} levels.", nameof(levels));

    private sealed record Drawing
    {
        /// <summary>By the number of levels in the chapter.</summary>
        public IReadOnlyDictionary<int, Plan> Plans { get; init; } = new Dictionary<int, Plan>();

        /// <summary>What stands in the places of the plan, in each world.</summary>
        [PictureName("board/{0}")]
        public IReadOnlyDictionary<string, IReadOnlyList<string>> Props { get; init; } = new Dictionary<string, IReadOnlyList<string>>();

        public static Drawing Read() => Settings.ReadArt<Drawing>("board/world.json", "map");
    }

    private sealed record Plan
    {
        [AtLeast(1)] public float Height { get; init; } = 900;
        public IReadOnlyList<Vector2> Levels { get; init; } = [];
        public Vector2 Pack { get; init; }
        public Vector2 Bonus { get; init; }
        public Place Boss { get; init; } = new(0, 0, 1);
        public IReadOnlyList<Place> Props { get; init; } = [];
    }
}
