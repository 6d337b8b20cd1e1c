namespace Sproutmere;

/// <summary>So many of something for one price.</summary>
/// <param name="batchSize">One if it is left out.</param>
public abstract record BatchOption(int batchSize, Currency cost)
{
    public int batchSize { get; } = Math.Max(1, batchSize);

    /// <summary>Screens have room for two. Null if all is right.</summary>
    internal static string FindFault(IReadOnlyCollection<BatchOption> options) =>
        options.Count is 0 or > 2 ? $"It has {options.Count} prices in place of 1 or 2."
        : options.Any(option => option.cost.amount <= 0) ? "A price has no cost."
        : options.DistinctBy(option => (option.batchSize, option.cost.type)).Count() < options.Count ? "Both prices have the same batchSize."
        : null;
}
