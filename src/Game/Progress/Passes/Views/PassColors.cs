namespace Sproutmere;

/// <summary>The colours of a track, after the rarity that its ticket looks like.</summary>
internal static class PassColors
{
    public static Color Pale(this Rarity color) => Color.Parse(color switch
    {
        Rarity.Epic => "#E8D2FC",
        Rarity.Legendary => "#FFE59C",
        Rarity.Rare => "#C8E8FF",
        _ => "#F7DDB0",
    });

    public static string Card(this Rarity color) => $"icons/rarity/square-{color}".ToLowerInvariant();
}
