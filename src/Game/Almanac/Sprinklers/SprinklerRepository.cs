namespace Sproutmere;

/// <summary>All sprinklers.</summary>
public sealed class SprinklerRepository
{
    public SprinklerRepository()
    {
        var roster = RosterSettings.Read();
        var rows = Table.Read<SprinklerRow>("sprinklers.csv");
        Infos = [.. rows.Select(row => row.ToInfo())];
        Settings = [.. rows.Select(row => row.ToSettings(roster))];
    }

    public IReadOnlyList<SprinklerInfo> Infos { get; }
    public IReadOnlyList<PlaceableSettings> Settings { get; }

    public SprinklerInfo GetInfo(SprinklerType type) => Infos.FirstOrDefault(info => info.type == type);

    public PlaceableSettings GetSettings(SprinklerType type) =>
        Settings.FirstOrDefault(settings => settings.sprinklerType == type);

    public bool TryGetInfoByUnlockLevel(int level, out SprinklerInfo info)
    {
        info = Infos.FirstOrDefault(info => info.unlockLevel == level);
        return info.type != SprinklerType.Undefined;
    }

    public int GetUnlockedSprinklerCount(int level) => Infos.Count(info => info.unlockLevel <= level);
}
