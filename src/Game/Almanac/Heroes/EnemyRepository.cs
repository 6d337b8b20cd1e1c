namespace Sproutmere;

/// <summary>All enemies.</summary>
public sealed class EnemyRepository
{
    private readonly Dictionary<SoldierType, EnemySettings> _byType = [];

    public EnemyRepository()
    {
        var roster = RosterSettings.Read();
        Settings = [.. Table.Read<EnemyRow>("enemies.csv").Select(row => row.ToSettings(roster))];
        foreach (var settings in Settings)
            _byType.TryAdd(settings.type, settings);
    }

    public IReadOnlyList<EnemySettings> Settings { get; }

    /// <summary>Null if there is no such enemy.</summary>
    public EnemySettings GetSettings(SoldierType type) => _byType.GetValueOrDefault(type);

    public bool IsBoss(SoldierType type) => GetSettings(type)?.IsBoss() == true;
}
