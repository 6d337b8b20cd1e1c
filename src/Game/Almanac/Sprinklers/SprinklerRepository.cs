namespace Sproutmere;

/// <summary>All sprinklers.</summary>
public sealed class SprinklerRepository
{
    private const string File = "sprinklers.csv";

    public SprinklerRepository()
    {
        var roster = RosterSettings.Read();
        var rows = Table.Read<SprinklerRow>(File);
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

    internal static IEnumerable<ContentFault> FindFaults() =>
        from row in Table.Read<SprinklerRow>(File)
        from effect in row.Effects
        let strength = effect switch
        {
            SprinklerEffect.Repair => StatType.HealingDone,
            SprinklerEffect.MaxHealth => StatType.SpecialAttack,
            _ => StatType.Undefined,
        }
        where strength != StatType.Undefined && row.Stats.GetValueOrDefault(strength) <= 0
        select new ContentFault($"data/{File}", $"{row.Type}, Stats.{strength}", $"Without it, {effect} does nothing.");
}
