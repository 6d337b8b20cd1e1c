using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// The letters, digits and signs of the game's own face that need no shaping: each has one glyph and one width, whatever
/// stands beside it. Labels and counting numbers are laid out with these alone.
/// </summary>
internal static class PlainLetters
{
    private const int Count = 0x2400; // up to there: Latin, Greek, Cyrillic, punctuation and signs
    private const float MeasuredSize = 1000;

    private static readonly SKFont Font = Fonts.Main.At(MeasuredSize);
    private static readonly Letter?[] Letters = new Letter[Count]; // null until one is asked for

    /// <summary>The glyph, or 0 for a character that is not plain.</summary>
    public static ushort GlyphOf(int character) => character < Count ? Find(character).Glyph : (ushort)0;

    public static float WidthOf(int character, float size) => Find(character).Width * size / MeasuredSize;

    private static Letter Find(int character) => Letters[character] ??= Measure(character);

    private static Letter Measure(int character)
    {
        var glyph = IsPlain(character) ? Font.GetGlyph(character) : (ushort)0;
        return new(glyph, Font.GetGlyphWidths([glyph])[0]);
    }

    private static bool IsPlain(int character) =>
        character is < 0x0590 or >= 0x1E00 // between them: scripts that are joined or read from the right
        && Rune.GetUnicodeCategory(new(character)) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);

    private sealed record Letter(ushort Glyph, float Width);
}
