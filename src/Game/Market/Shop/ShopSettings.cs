namespace Sproutmere;

/// <summary>The shop's own numbers: "data/shop.json". What a section sells stands with the section.</summary>
public sealed partial record ShopSettings
{
    /// <summary>The player's level from which the shop is open.</summary>
    [AtLeast(1)] public int StartLevel { get; init; } = 8;

    public static ShopSettings Read() => Settings.Read<ShopSettings>("shop");
}
