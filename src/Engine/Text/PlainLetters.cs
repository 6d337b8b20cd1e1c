using System.Globalization;
using System.Text;

namespace Sproutmere.Engine;

/// <summary>
/// The letters, digits and signs of the game's own face that need no shaping: each has one glyph and one width, whatever
/// stands beside it. Labels and counting numbers are laid out from this table alone.
/// </summary>
internal static class PlainLetters
{
    private const int Count = 0x2400; // up to there: Latin, Greek, Cyrillic, punctuation and signs
    private const float TableSize = 1000; // the size the widths were taken at

    private static readonly ushort[] Glyphs;
    private static readonly float[] Widths;

    static PlainLetters()
    {
        using var font = Fonts.Main.At(TableSize);
        Glyphs = font.GetGlyphs(Enumerable.Range(0, Count).ToArray());
        for (var character = 0; character < Count; character++)
        {
            if (!IsPlain(character))
                Glyphs[character] = 0;
        }

        Widths = font.GetGlyphWidths(Glyphs);
    }

    /// <summary>The glyph, or 0 for a character that is not plain.</summary>
    public static ushort GlyphOf(int character) => character < Count ? Glyphs[character] : (ushort)0;

    public static float WidthOf(int character, float size) => Widths[character] * size / TableSize;

    private static bool IsPlain(int character) =>
        character is < 0x0590 or >= 0x1E00 // between them: scripts that are joined or read from the right
        && Rune.GetUnicodeCategory(new(character)) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);
}
