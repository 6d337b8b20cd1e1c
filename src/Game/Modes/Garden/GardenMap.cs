using Newtonsoft.Json.Linq;

namespace Sproutmere.Garden;

/// <summary>Where everything stands in the garden: "garden" in content/art/board/grow.json.</summary>
public sealed class GardenMap
{
    private readonly JToken _garden =
        JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/grow.json")))["garden"];

    /// <summary>The foot of a vase and its size.</summary>
    public (Vector2 Point, float Scale) PlaceOf(VaseIndex vaseIndex) => ToPlace(_garden["vases"][(int)vaseIndex - 1], 0);

    /// <summary>What stands around the vases.</summary>
    public SceneObject[] Props() =>
    [
        .. from prop in _garden["props"]
           let place = ToPlace(prop, 1)
           select new Sprite { Picture = Art.Get($"board/{prop[0]}") }.Put(place.Point.X, place.Point.Y, place.Scale).Object,
    ];

    private static (Vector2 Point, float Scale) ToPlace(JToken numbers, int first) =>
        (new((float)numbers[first], Screen.Height - (float)numbers[first + 1]), (float)numbers[first + 2]);
}
