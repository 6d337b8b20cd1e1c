namespace Sproutmere.LuckyDefense;

internal static class Percent
{
    /// <summary>"60%", without the noise of fractions: "19%" for 19.04.</summary>
    public static string Write(float percent) => $"{MathF.Round(percent):0}%";
}
