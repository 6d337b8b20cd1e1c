using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Filters that take colour away or strengthen it, made once for each of a few steps.</summary>
internal static class ColorStrengths
{
    private const int StepsPerUnit = 16;
    private const int Strongest = 3;

    private static readonly SKColorFilter?[] Filters = new SKColorFilter[Strongest * StepsPerUnit + 1];

    /// <summary>0 is grey, 1 as it is: no filter.</summary>
    public static SKColorFilter? Filter(float strength)
    {
        var step = (int)MathF.Round(Math.Clamp(strength, 0, Strongest) * StepsPerUnit);
        return step == StepsPerUnit ? null : Filters[step] ??= Create((float)step / StepsPerUnit);
    }

    private static SKColorFilter Create(float strength)
    {
        // How bright the eye sees red, green and blue.
        var (red, green, blue) = (0.213f * (1 - strength), 0.715f * (1 - strength), 0.072f * (1 - strength));
        return SKColorFilter.CreateColorMatrix(
        [
            red + strength, green, blue, 0, 0,
            red, green + strength, blue, 0, 0,
            red, green, blue + strength, 0, 0,
            0, 0, 0, 1, 0,
        ]);
    }
}
