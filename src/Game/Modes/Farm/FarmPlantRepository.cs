namespace Sproutmere.Farm;

/// <summary>All crops of the farm.</summary>
public sealed class FarmPlantRepository : List<FarmPlantData>
{
    public static FarmPlantRepository Read() => [.. Table.Read<FarmPlantData>("crops.csv")];

    /// <summary>Null for an empty field, and for crops of older versions.</summary>
    public FarmPlantData Get(int id) => Find(plant => plant.Id == id);

    public FarmPlantData GetRandom() => ListExtension.GetRandom(this);

    public IEnumerable<string> FindAuthoringErrors() =>
    [
        .. this.GroupBy(plant => plant.Id).Where(same => same.Count() > 1).Select(same => $"Duplicate plant id {same.Key}."),
        .. this.SelectMany(plant => plant.FindAuthoringErrors()),
    ];
}
