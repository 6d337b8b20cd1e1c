namespace Sproutmere;

/// <summary>What stands on a slot, as a saved stage keeps it.</summary>
public sealed class PlaceableData
{
    public PlaceableType placeableType;
    public SoldierType soldierType;
    public SprinklerType sprinklerType;
    public int mergeLevel;

    public PlaceableData()
    {
    }

    public PlaceableData(PlaceableSettings settings)
    {
        placeableType = settings.type;
        soldierType = settings.soldierType;
        sprinklerType = settings.sprinklerType;
        mergeLevel = settings.mergeLevel;
    }

    /// <summary>What to put there again, or null when there is no such thing any more.</summary>
    public PlaceableSettings FindSettings(PlaceableSettingsRepository repository) => placeableType switch
    {
        PlaceableType.Plant => repository.GetSoldierSettingsForData(soldierType, mergeLevel),
        PlaceableType.Sprinkler => repository.GetSprinklerSettingsForData(sprinklerType),
        _ => null,
    };
}
