namespace Core;

/// <summary>All rune chests, in the order in which they are offered.</summary>
public sealed record RuneChestsRepository
{
    private static readonly Lazy<RuneChestsRepository> Shared = new(() => Settings.Read<RuneChestsRepository>("rune-chests"));

    public static RuneChestsRepository OfTheGame => Shared.Value;

    public IReadOnlyList<RuneChestSettings> Chests { get; init; } = [];

    public static IEnumerable<ContentFault> FindFaults() =>
        from chest in Settings.Read<RuneChestsRepository>("rune-chests").Chests
        let chances = MathF.Round(chest.AllDrops.Sum(drop => drop.chance), 2)
        let unknown = chest.finerDrops.FirstOrDefault(drop => !RunesRepository.Read().Has(drop.grade))
        from fault in new[]
        {
            unknown != null ? $"No rune is {unknown.grade.rarity}.{unknown.grade.tier}." : null,
            chest.AllDrops.Any(drop => drop.chance < 0) ? "A chance is less than 0." : null,
            chances != 100 ? $"Its chances make {chances} % in place of 100." : null,
            BatchOption.FindFault(chest.batchOptions),
        }
        where fault != null
        select new ContentFault("data/rune-chests.json", $"{chest.type}", fault);

    /// <summary>Null if there is none.</summary>
    public RuneChestSettings GetChest(RuneChestType type) => Chests.FirstOrDefault(chest => chest.type == type);
}
