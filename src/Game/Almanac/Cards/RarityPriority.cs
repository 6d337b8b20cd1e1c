namespace Sproutmere;

/// <summary>The order of rarities, which their numbers don't follow.</summary>
public static class RarityPriority
{
    private static readonly Rarity[] Order =
        [Rarity.Undefined, Rarity.Common, Rarity.Uncommon, Rarity.Rare, Rarity.Epic, Rarity.Legendary, Rarity.Mythical];

    /// <summary>The greater, the rarer.</summary>
    public static int GetPriority(Rarity rarity) => Array.IndexOf(Order, rarity) is var place and >= 0 ? place : (int)rarity;
}
