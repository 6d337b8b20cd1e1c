namespace Sproutmere.Garden;

/// <summary>Where everything stands in the garden: "garden" in content/art/board/grow.json.</summary>
public sealed record GardenMap
{
    /// <summary>In the order of <see cref="VaseIndex"/>.</summary>
    public IReadOnlyList<Place> Vases { get; init; } = [];

    /// <summary>What stands around them.</summary>
    public IReadOnlyList<Prop> Props { get; init; } = [];

    public static GardenMap Read() => Settings.ReadArt<GardenMap>("board/grow.json", "garden");

    /// <summary>The foot of a vase and its size.</summary>
    public (Vector2 Point, float Scale) PlaceOf(VaseIndex vaseIndex) => (PointOf(Vases[(int)vaseIndex - 1]), Vases[(int)vaseIndex - 1].Scale);

    public SceneObject[] DrawProps() =>
    [
        .. from prop in Props
           let point = PointOf(prop)
           select new Sprite { Picture = Art.Get($"board/{prop.Picture}") }.Put(point.X, point.Y, prop.Scale).Object,
    ];

    private static Vector2 PointOf(Place place) => new(place.X, Screen.Height - place.Y);
}
