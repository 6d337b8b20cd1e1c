using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>A typeface and how it stands beside the game's own.</summary>
internal sealed class Face(SKTypeface typeface)
{
    public static readonly SKFontStyle Heavy = new(SKFontStyleWeight.Black, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);

    private readonly SKFont _font = new(typeface);

    public SKTypeface Typeface => typeface;
    public float Scale { get; init; } = 1;

    /// <summary>Added to the width of the stroke around letters, as a share of the size.</summary>
    public float Thickening { get; init; }

    /// <summary>Its letters touch each other, so no room may come between them.</summary>
    public bool IsJoined { get; init; }

    public bool Has(int character) => _font.ContainsGlyph(character);

    public SKFont At(float size) => new(typeface, size * Scale)
    {
        Subpixel = true,
        LinearMetrics = true,
        BaselineSnap = false, // or a slowly moving text would climb in steps
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
    };
}
