namespace Sproutmere.LuckyDefense;

/// <summary>A wheel that may bring a hero.</summary>
public sealed record RouletteData
{
    public Rarity Rarity { get; init; }
    [AtLeast(0)] public int Cost { get; init; } // diamonds

    /// <summary>The chance of each rarity that it can bring. They are drawn one after the other, the rarest first.</summary>
    public IReadOnlyDictionary<Rarity, float> Rates { get; init; } = new Dictionary<Rarity, float>();
}
