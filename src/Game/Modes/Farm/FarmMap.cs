using Newtonsoft.Json.Linq;

namespace Sproutmere.Farm;

/// <summary>Where everything stands on the farm: "farm" in content/art/board/grow.json.</summary>
public sealed class FarmMap
{
    private readonly JToken _farm = JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/grow.json")))["farm"];

    /// <summary>The middle of each bed, from the upper left corner of the screen, and its size. Those behind come first.</summary>
    public IReadOnlyList<(Vector2 Point, float Scale)> Beds => [.. _farm["beds"].Select(bed => ToPlace(bed, 0))];

    /// <summary>What stands around the beds.</summary>
    public SceneObject[] Props() =>
    [
        .. from prop in _farm["props"]
           let place = ToPlace(prop, 1)
           select Ui.Area(new Sprite { Picture = Art.Get($"board/{prop[0]}") }.Put(scale: place.Scale)).Size(0)
               .CentreAt(place.Point.X, place.Point.Y),
    ];

    private static (Vector2 Point, float Scale) ToPlace(JToken numbers, int first) =>
        (new((float)numbers[first], (float)numbers[first + 1]), (float)numbers[first + 2]);
}
