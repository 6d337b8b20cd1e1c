using System.Globalization;
using System.Text;
using SkiaSharp;
using Topten.RichTextKit;
using Topten.RichTextKit.Utils;
using Shaper = Topten.RichTextKit.TextBlock;

namespace Sproutmere.Engine;

/// <summary>
/// Lays out what needs more than letters side by side: joined and stacked scripts, reading from the right, broken lines.
/// </summary>
internal sealed class ShapedLetters
{
    private const int WordJoiner = 0x2060;
    private const int LeftToRightMark = 0x200E;
    private const int RightToLeftMark = 0x200F;

    [ThreadStatic] private static ShapedLetters? _ofThread;

    private readonly Shaper _shaper = new() { FontMapper = new FaceOfStyle(), Alignment = TextAlignment.Left };
    private readonly List<int> _input = [];
    private readonly List<int> _numbers = []; // which character of the text each of the input is

    static ShapedLetters() => FontFallback.CharacterMatcher = new NoFallback();

    public static void Place(TaggedText text, TextStyle style, TextRoom room, float size, int lines, TextLayout into)
    {
        var letters = _ofThread ??= new();
        letters.Shape(text, style, room, size, lines);
        letters.Emit(size, into);
    }

    private void Shape(TaggedText text, TextStyle style, TextRoom room, float size, int lines)
    {
        _input.Clear();
        _numbers.Clear();
        _shaper.Clear();
        _shaper.BaseDirection = room.RightToLeft && IsReadFromRight(text) ? TextDirection.RTL : TextDirection.LTR;
        _shaper.MaxLines = lines > 0 ? lines : null;
        _shaper.MaxWidth = room.Width > 0 && (style.Wrap || lines > 0) ? room.Width : null;

        var end = 0;
        foreach (var span in text.Spans)
        {
            while (end < span.End)
            {
                var start = end;
                var face = Fonts.For(text.Characters[start], room.Language);
                do
                    end++;
                while (end < span.End && IsOf(face, text.Characters[end], room.Language));

                Add(text, start, end, style, room.Language, new(face, size * span.Scale, span.Color, span.Bold), span);
            }
        }
    }

    // "+20" and names in other letters keep their order, wherever they stand.
    private static bool IsReadFromRight(TaggedText text)
    {
        foreach (var character in text.Characters)
        {
            if (IsReadFromRight(character))
                return true;
        }

        return false;
    }

    private static bool IsReadFromRight(int character) => character is >= 0x0590 and <= 0x08FF or >= 0xFB1D and <= 0xFEFC;

    /// <summary>Gives characters of one face and look to the shaper.</summary>
    private void Add(TaggedText text, int start, int end, TextStyle style, string language, GlyphLook look, TextSpan span)
    {
        var first = _input.Count;
        for (var number = start; number < end; number++)
        {
            if (style.Wrap && number > 0 && BelongTogether(text.Characters[number - 1], text.Characters[number], language))
                Add(WordJoiner, number);
            if (_shaper.BaseDirection == TextDirection.RTL && IsSignedNumber(text, number))
            {
                Add(RightToLeftMark, number); // or two of them side by side would change places
                Add(LeftToRightMark, number);
            }

            Add(text.Characters[number], number);
        }

        var tracking = look.Face.IsJoined ? 0 : style.TrackingAt(look.Size);
        if (style.Wrap && IsKorean(text.Characters[start]))
            tracking /= 2; // it also follows each joiner
        if (span.Picture != null)
            tracking = TextLayout.WidthOf(span.Picture, look.Size) - PlainLetters.WidthOf(TaggedText.PictureCharacter, look.Size);

        _shaper.AddText(new Slice<int>(_input[first..].ToArray()), new LetterStyle
        {
            Look = look,
            Span = span,
            FontSize = look.Size * look.Face.Scale,
            LetterSpacing = tracking,
        });
    }

    private void Add(int character, int number)
    {
        _input.Add(character);
        _numbers.Add(number);
    }

    private void Emit(float textSize, TextLayout into)
    {
        foreach (var line in _shaper.Lines)
        {
            var left = float.MaxValue;
            var right = float.MinValue;
            var size = 0f;
            foreach (var run in line.Runs)
            {
                var style = (LetterStyle)run.Style;
                size = MathF.Max(size, style.Look.Size);
                if (run.RunKind == FontRunKind.TrailingWhitespace)
                    continue;

                var end = run.XCoord + run.Width - (style.Span.Picture == null ? style.LetterSpacing : 0);
                left = MathF.Min(left, run.XCoord);
                right = MathF.Max(right, end);
                if (style.Span.Link != null)
                    into.PutLink(style.Span.Link, run.XCoord, end);
                if (style.Span.Picture != null && run.RunKind == FontRunKind.Normal)
                    into.Put(style.Span.Picture, run.XCoord, style.Look.Size, _numbers[run.Start]);
                else
                    Emit(run, style.Look, line.YCoord + line.BaseLine, into);
            }

            if (left > right)
                left = right = 0;
            into.EndLine(left, right, size > 0 ? size : textSize);
            if (line.End > 0 && line.End < _input.Count && _input[line.End - 1] != '\n')
            {
                into.BreaksLines = true;
                into.BreaksWords |= IsBroken(_input[line.End - 1], _input[line.End]);
            }
        }
    }

    private void Emit(FontRun run, GlyphLook look, float baseline, TextLayout into)
    {
        for (var i = 0; i < run.Glyphs.Length; i++)
        {
            var place = run.GlyphPositions[i];
            place.Y -= baseline;
            if (run.RunKind == FontRunKind.Ellipsis)
                into.Put(look with { Face = Fonts.Main }, run.Glyphs[i], place, into.LastCharacter);
            else if (IsSeen(_input[run.Clusters[i]]))
                into.Put(look, run.Glyphs[i], place, _numbers[run.Clusters[i]]);
        }
    }

    private static bool IsSeen(int character) =>
        !Rune.IsWhiteSpace(new(character)) && Rune.GetUnicodeCategory(new(character)) is not (UnicodeCategory.Control or UnicodeCategory.Format);

    /// <summary>Spaces and marks stay with the letters before them.</summary>
    private static bool IsOf(Face face, int character, string language) =>
        Rune.IsWhiteSpace(new(character))
        || Rune.GetUnicodeCategory(new(character)) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format
        || Fonts.For(character, language) == face;

    /// <summary>Korean words and Japanese phrases stay whole, though a line may end after any character.</summary>
    private static bool BelongTogether(int left, int right, string language) => language == "ja"
        ? Rune.IsLetterOrDigit(new(left)) && Rune.IsLetterOrDigit(new(right)) && (left > 0x2E80 || right > 0x2E80) && !IsBetweenPhrases(left, right)
        : IsKorean(left) && IsKorean(right) || left == '+' && right == '%'; // "+%20" is Turkish

    /// <summary>Japanese phrases end in hiragana, and few begin with it. Some hiragana rather stand within a word, as in 送り出す.</summary>
    private static bool IsBetweenPhrases(int left, int right) =>
        left == 'を' || IsHiragana(left) && !IsHiragana(right) && !"きぎしちびみりけげせべめれ".Contains((char)left);

    private static bool IsHiragana(int character) => character is >= 0x3041 and <= 0x309F;

    private static bool IsKorean(int character) => character is >= 0xAC00 and <= 0xD7A3;

    /// <summary>Whether a word such as "$5" or "+20%" starts here. Among Arabic words its signs would change sides.</summary>
    private static bool IsSignedNumber(TaggedText text, int start)
    {
        if (IsReadFromRight(text.Characters[start]))
            return false;
        if (start > 0 && !IsBetweenWords(text.Characters[start - 1]) && !IsReadFromRight(text.Characters[start - 1])) // "for $5" is one word
            return false;

        var (hasSign, hasDigit) = (false, false);
        for (var i = start; i < text.Characters.Count && !IsBetweenWords(text.Characters[i]); i++)
        {
            var character = new Rune(text.Characters[i]);
            hasDigit |= Rune.IsDigit(character);
            hasSign |= character.Value is '+' or '-' or '×' or '%' || Rune.GetUnicodeCategory(character) == UnicodeCategory.CurrencySymbol;
        }

        return hasSign && hasDigit;
    }

    private static bool IsBetweenWords(int character) => character == TaggedText.PictureCharacter || Rune.IsWhiteSpace(new(character));

    /// <summary>Whether a line that ends here breaks a word, or what was joined on purpose.</summary>
    private static bool IsBroken(int left, int right) =>
        left == WordJoiner || right == WordJoiner || IsInsideWord(left) && IsInsideWord(right);

    /// <summary>Chinese has no spaces: a line may end after any character.</summary>
    private static bool IsInsideWord(int character) =>
        Rune.IsLetterOrDigit(new(character)) && character is < 0x2E80 or > 0x9FFF and < 0x20000;

    private sealed class LetterStyle : Style
    {
        public GlyphLook Look { get; init; }
        public TextSpan Span { get; init; }
    }

    private sealed class FaceOfStyle : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((LetterStyle)style).Look.Face.Typeface;
    }

    /// <summary>Every character comes with a face that has it, as far as there is one.</summary>
    private sealed class NoFallback : ICharacterMatcher
    {
        public SKTypeface MatchCharacter(
            string family, int weight, int width, SKFontStyleSlant slant, string[]? languages, int character) => Fonts.Main.Typeface;
    }
}
