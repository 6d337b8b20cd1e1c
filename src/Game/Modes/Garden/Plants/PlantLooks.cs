namespace Sproutmere.Garden;

/// <summary>How large each hero stands in its pot, by the name of its figure: "plants" in content/art/board/grow.json.</summary>
public sealed class PlantLooks : Dictionary<string, PlantData>
{
    public static PlantLooks Read() => Settings.ReadArt<PlantLooks>("board/grow.json", "plants");

    /// <summary>Null for a hero that can't grow in a pot.</summary>
    public PlantData Get(SoldierType type) => this.GetValueOrDefault(type.Figure());
}

/// <param name="SleeperScale">In the second phase.</param>
/// <param name="RipeScale">In the last phase.</param>
[ListForm]
public sealed record PlantData([Between(0.1, 4)] float SleeperScale, [Between(0.1, 4)] float RipeScale);
