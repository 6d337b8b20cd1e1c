namespace Core;

/// <summary>The numbers are stored in saved games.</summary>
public enum RuneChestType
{
    Undefined = 0,
    Normal = 1,
    Golden = 2,
}

/// <summary>A chest that holds runes.</summary>
public sealed record RuneChestSettings
{
    public RuneChestType type { get; init; }
    public LocalizationKey titleKey { get; init; }
    public LocalizationKey contentsKey { get; init; }
    public Rarity rarity { get; init; }

    public Picture icon => Art.Get($"icons/chest/rune-{type}".ToLowerInvariant());
}
