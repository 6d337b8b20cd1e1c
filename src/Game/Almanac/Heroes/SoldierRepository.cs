namespace TobHelper;

/// <summary>All heroes: what the collection shows of them, their plants and their fighters.</summary>
public sealed class SoldierRepository
{
    public SoldierRepository()
    {
        var roster = RosterSettings.Read();
        var rows = Table.Read<HeroRow>("heroes.csv");
        MaxSoldierCount = roster.MaxSoldierCount;
        MaxUpgradeLevel = roster.MaxUpgradeLevel;
        Infos = [.. rows.Select(row => row.ToInfo())];
        Placeables = [.. rows.SelectMany(row => row.ToPlants(roster))];
        Settings = [.. Placeables.Select(plant => plant.soldierSettings)];
    }

    /// <summary>Heroes that may fight at once in a campaign level.</summary>
    public int MaxSoldierCount { get; }

    public int MaxUpgradeLevel { get; }
    public IReadOnlyList<SoldierInfo> Infos { get; }

    /// <summary>The plants of the merge levels 0 to 9.</summary>
    public IReadOnlyList<PlaceableSettings> Placeables { get; }

    /// <summary>The fighters of these plants.</summary>
    public IReadOnlyList<SoldierSettings> Settings { get; }

    public SoldierInfo GetInfo(SoldierType type) => Infos.FirstOrDefault(info => info.type == type);

    /// <summary>The fighter before any merge, or null.</summary>
    public SoldierSettings GetSettings(SoldierType type) => Settings.FirstOrDefault(settings => settings.type == type);

    /// <summary>The plant before any merge, or null.</summary>
    public PlaceableSettings GetPlaceableSetting(SoldierType type) =>
        Placeables.FirstOrDefault(plant => plant.soldierType == type);

    public bool TryGetInfoByUnlockLevel(int level, out SoldierInfo info)
    {
        info = Infos.FirstOrDefault(info => info.unlockLevel == level);
        return info.type != SoldierType.Undefined;
    }

    public int GetUnlockedCharactersCount(int level) => Infos.Count(info => info.unlockLevel <= level);
}
