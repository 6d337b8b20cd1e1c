namespace Sproutmere;

/// <summary>All seed packs of the game: a set for every rarity and world, for those that are sold and those that are won.</summary>
public sealed class ChestSettingsSetRepository(IEnumerable<ChestSettingsSet> sets)
{
    private static readonly Lazy<ChestSettingsSetRepository> Shared = new(() => new(PackTable.Read().CreateSets()));

    private readonly Dictionary<string, ChestSettingsSet> _sets = sets.ToDictionary(set => set.Id);

    public static ChestSettingsSetRepository OfTheGame => Shared.Value;

    public IReadOnlyCollection<ChestSettingsSet> Sets => _sets.Values;

    /// <summary>For example "T2_Pack_Epic_Set". Null if there is none.</summary>
    public ChestSettingsSet GetById(string id) => string.IsNullOrEmpty(id) ? null : _sets.GetValueOrDefault(id);
}
