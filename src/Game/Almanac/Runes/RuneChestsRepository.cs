namespace Core;

/// <summary>All rune chests, in the order in which they are offered.</summary>
public sealed record RuneChestsRepository
{
    private static readonly Lazy<RuneChestsRepository> Shared = new(() => Settings.Read<RuneChestsRepository>("rune-chests"));

    public static RuneChestsRepository OfTheGame => Shared.Value;

    public IReadOnlyList<RuneChestSettings> Chests { get; init; } = [];

    public static IEnumerable<ContentFault> FindFaults() =>
        from chest in Settings.Read<RuneChestsRepository>("rune-chests").Chests
        let chances = chest.drops.Values.Sum()
        where chances != 100 || chest.batchOptions.Count is 0 or > 2
        select new ContentFault(
            "data/rune-chests.json", $"{chest.type}", $"Its chances make {chances} % in place of 100, or it has {chest.batchOptions.Count} prices in place of 1 or 2.");

    /// <summary>Null if there is none.</summary>
    public RuneChestSettings GetChest(RuneChestType type) => Chests.FirstOrDefault(chest => chest.type == type);
}
