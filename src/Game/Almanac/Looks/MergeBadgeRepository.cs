namespace Sproutmere;

/// <summary>The signs of merge levels. The number itself is written on the first ones.</summary>
public static class MergeBadgeRepository
{
    private const int LastPlainBadge = 5; // the later ones have wings

    private static readonly string[] Tiers = ["bronze", "silver", "gold", "diamond"];

    /// <summary>Null for level 0, which shows none.</summary>
    public static Picture GetBadge(int level) => level switch
    {
        <= 0 => null,
        <= LastPlainBadge => Art.Get($"ui/level-{level}"),
        < PlaceableSettings.DiamondLevel => Art.Get("icons/level/gold"),
        _ => Art.Get("icons/level/diamond"),
    };

    /// <summary>How wide a badge is drawn, wings included, so that its shield is as large as that of a plain one.</summary>
    public static float GetWidth(int level, float plainWidth) => level > LastPlainBadge ? 1.3f * plainWidth : plainWidth;

    /// <summary>The only hero of a diamond plant is on the field.</summary>
    public static Picture GetLockedBadge(int level) => Art.Get($"icons/level/{TierOf(level)}-locked");

    /// <summary>There are enough heroes on the field.</summary>
    public static Picture GetEndlessLock(int level) => Art.Get($"icons/level/{TierOf(level)}-endless-lock");

    private static string TierOf(int level) => Tiers[Math.Clamp(level / 3, 0, Tiers.Length - 1)];
}
