namespace Sproutmere.LuckyDefense;

internal static class Percent
{
    /// <summary>As the player's language writes it, without the noise of fractions: "19%" or "%19" for 19.04.</summary>
    public static string Write(float percent) => $"{percent / 100:P0}";
}
