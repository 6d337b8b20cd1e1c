using Newtonsoft.Json.Linq;

namespace Sproutmere.Garden;

/// <summary>How large each hero stands in its pot, asleep and awake: "plants" in content/art/board/grow.json.</summary>
public sealed class PlantLooks
{
    private readonly JToken _plants =
        JObject.Parse(File.ReadAllText(Path.Combine(AppFolders.Content, "art/board/grow.json")))["plants"];

    /// <summary>Null for a hero that can't grow in a pot.</summary>
    public PlantData Get(SoldierType type) =>
        _plants[type.Figure()] is { } scales ? new((float)scales[0], (float)scales[1]) : null;
}

/// <param name="SleeperScale">In the second phase.</param>
/// <param name="RipeScale">In the last phase.</param>
public sealed record PlantData(float SleeperScale, float RipeScale);
