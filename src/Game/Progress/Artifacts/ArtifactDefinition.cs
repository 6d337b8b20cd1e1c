namespace Sproutmere;

/// <summary>A treasure of the farm that makes everyone stronger for good.</summary>
public sealed record ArtifactDefinition
{
    /// <summary>Also the name of its picture. It is stored in saved games.</summary>
    public string id { get; init; } = "";

    public LocalizationKey titleKey { get; init; }
    public Rarity rarity { get; init; }

    public Picture icon => Art.Get($"icons/artifact/{id}");
}
