using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>What a text is laid out for. Without a width or height it takes what it needs.</summary>
internal readonly record struct TextRoom(float Width, float Height, string Language, bool RightToLeft);

/// <summary>
/// Where everything in a text stands: in units, y down, from the upper left corner of the block.
/// One object is filled again and again, so that a counting number leaves nothing behind.
/// </summary>
internal sealed class TextLayout
{
    // A line's reach above and below its baseline, as shares of the size. Capitals stand in its middle.
    public const float Ascent = 1.03f;
    public const float Descent = 0.31f;
    public const float CapitalHeight = 0.714f;

    // The capitals of a single line may fill a low room, such as a badge, to the edge.
    private const float LeastHeight = 0.8f;

    private const float PictureHeight = 1.15f;
    private const float PictureGap = 0.06f;

    private readonly TaggedText _text = new();
    private readonly List<ushort> _glyphs = [];
    private readonly List<SKPoint> _places = [];
    private readonly List<int> _characters = [];
    private readonly List<GlyphRun> _runs = [];
    private readonly List<TextLine> _lines = [];
    private readonly List<PlacedPicture> _pictures = [];
    private readonly List<PlacedLink> _links = [];
    private TextRoom _room;
    private float _leastHeight;
    private bool _isFullSize;

    public ReadOnlySpan<ushort> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    /// <summary>Of the glyphs, from the start of their line.</summary>
    public ReadOnlySpan<SKPoint> Places => CollectionsMarshal.AsSpan(_places);

    /// <summary>The number of the character that each glyph belongs to.</summary>
    public ReadOnlySpan<int> Characters => CollectionsMarshal.AsSpan(_characters);

    public ReadOnlySpan<GlyphRun> Runs => CollectionsMarshal.AsSpan(_runs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);
    public ReadOnlySpan<PlacedPicture> Pictures => CollectionsMarshal.AsSpan(_pictures);
    public ReadOnlySpan<PlacedLink> Links => CollectionsMarshal.AsSpan(_links);

    public Vector2 Size { get; private set; }
    public int LastCharacter => _characters.Count > 0 ? _characters[^1] : 0;
    public int CharacterCount => _text.Characters.Count;

    /// <summary>The size of the letters after shrinking.</summary>
    public float FontSize { get; private set; }

    /// <summary>Set when the room was too narrow for a line.</summary>
    public bool BreaksLines { get; set; }

    /// <summary>Set when the room was too narrow for a word.</summary>
    public bool BreaksWords { get; set; }

    /// <summary>Lays the text out in its full size or, if that is too large for the room, in the largest that fits.</summary>
    public void Fill(string text, TextStyle style, TextRoom room)
    {
        TextTags.Read(text, style, _text);
        LayOut(style, room, style.Size);
        if (Fits(room))
            return;

        var smallest = MathF.Min(style.SmallestSize, style.Size);
        if (style.Wrap && room.Width > 0)
            LayOut(style, room, FindSize(style, room, smallest));
        else
            LayOut(style, room, MathF.Max(smallest, style.Size * ShareThatFits(room)));

        if (style.Ellipsis && !IsInside(room))
            LayOut(style, room, smallest, Math.Max(1, LinesThatFit(style, room, smallest)));
    }

    /// <summary>Whether the text would be laid out the same way in another room.</summary>
    public bool Suits(TextRoom room) => _isFullSize && Fits(room) && (!BreaksLines || room.Width == _room.Width);

    public void Put(GlyphLook look, ushort glyph, SKPoint place, int character)
    {
        if (_runs.Count == 0 || _runs[^1].Look != look || _runs[^1].Line != _lines.Count)
            _runs.Add(new(look, _lines.Count, _glyphs.Count, _glyphs.Count));

        _glyphs.Add(glyph);
        _places.Add(place);
        _characters.Add(character);
        _runs[^1] = _runs[^1] with { End = _glyphs.Count };
    }

    public void Put(Picture picture, float x, float size, int character)
    {
        var height = size * PictureHeight;
        var width = height * picture.Size.X / picture.Size.Y;
        _pictures.Add(new(picture, _lines.Count, character, new(x + size * PictureGap, -(size * CapitalHeight + height) / 2, width, height)));
    }

    public static float WidthOf(Picture picture, float size) =>
        size * (PictureHeight * picture.Size.X / picture.Size.Y + 2 * PictureGap);

    public void PutLink(string id, float left, float right)
    {
        if (_links.Count > 0 && _links[^1].Id == id && _links[^1].Line == _lines.Count)
            _links[^1] = _links[^1] with { Left = MathF.Min(left, _links[^1].Left), Right = MathF.Max(right, _links[^1].Right) };
        else
            _links.Add(new(id, _lines.Count, left, right));
    }

    public void EndLine(float left, float right, float size) => _lines.Add(new() { Left = -left, Width = right - left, Size = size });

    /// <summary>How much of the free width lies on the left.</summary>
    public static float ShareLeftOf(TextAlign align, bool rightToLeft) =>
        align == TextAlign.Centre ? 0.5f : align == TextAlign.End != rightToLeft ? 1 : 0;

    private float FindSize(TextStyle style, TextRoom room, float smallest)
    {
        var fits = smallest;
        var tooLarge = style.Size;
        while (tooLarge - fits > 1)
        {
            var size = (fits + tooLarge) / 2;
            LayOut(style, room, size);
            if (Fits(room))
                fits = size;
            else
                tooLarge = size;
        }

        return fits;
    }

    private bool Fits(TextRoom room) => IsInside(room) && !BreaksWords;

    private bool IsInside(TextRoom room) => ShareThatFits(room) > 0.995f;

    private float ShareThatFits(TextRoom room) => MathF.Min(
        room.Width > 0 ? room.Width / Size.X : 1,
        room.Height > 0 ? room.Height / _leastHeight : 1);

    private void LayOut(TextStyle style, TextRoom room, float size, int lines = 0)
    {
        _room = room;
        _isFullSize = size == style.Size && lines == 0;
        FontSize = size;
        Clear();
        if (lines > 0 || !TryPlacePlainLetters(style, room, size))
        {
            Clear();
            ShapedLetters.Place(_text, style, room, size, lines, this);
        }

        Align(style, room.RightToLeft);
    }

    private static int LinesThatFit(TextStyle style, TextRoom room, float size) =>
        style.Wrap ? (int)(room.Height / (size * (Ascent + Descent) * style.LineSpacing)) : 1;

    private void Clear()
    {
        _glyphs.Clear();
        _places.Clear();
        _characters.Clear();
        _runs.Clear();
        _lines.Clear();
        _pictures.Clear();
        _links.Clear();
        BreaksLines = BreaksWords = false;
    }

    /// <summary>The fast way. False when a character needs shaping or a line has to be broken.</summary>
    private bool TryPlacePlainLetters(TextStyle style, TextRoom room, float textSize)
    {
        if (room.RightToLeft)
            return false;

        var x = 0f;
        var end = 0f;
        var lineSize = 0f;
        var index = 0;
        foreach (var span in _text.Spans)
        {
            var size = textSize * span.Scale;
            var tracking = style.TrackingAt(size);
            var look = new GlyphLook(Fonts.Main, size, span.Color, span.Bold);
            for (; index < span.End; index++)
            {
                var character = _text.Characters[index];
                lineSize = MathF.Max(lineSize, size);
                if (character == '\n')
                {
                    EndLine(0, end, lineSize);
                    x = end = lineSize = 0;
                    continue;
                }

                var start = x;
                if (span.Picture != null)
                {
                    Put(span.Picture, x, size, index);
                    end = x += WidthOf(span.Picture, size);
                }
                else
                {
                    var glyph = PlainLetters.GlyphOf(character);
                    if (glyph == 0)
                        return false;

                    end = x + PlainLetters.WidthOf(character, size);
                    if (character != ' ')
                        Put(look, glyph, new(x, 0), index);
                    x = end + tracking;
                }

                if (span.Link != null)
                    PutLink(span.Link, start, end);
                if (style.Wrap && room.Width > 0 && end > room.Width)
                    return false;
            }
        }

        if (lineSize > 0 || _lines.Count == 0)
            EndLine(0, end, lineSize > 0 ? lineSize : textSize);
        return true;
    }

    private void Align(TextStyle style, bool rightToLeft)
    {
        var width = 0f;
        var top = 0f;
        var bottom = 0f;
        foreach (ref var line in CollectionsMarshal.AsSpan(_lines))
        {
            width = MathF.Max(width, line.Width);
            line.Baseline = top + line.Size * Ascent;
            bottom = line.Baseline + line.Size * Descent;
            top += line.Size * (Ascent + Descent) * style.LineSpacing;
        }

        var share = ShareLeftOf(style.Align, rightToLeft);
        foreach (ref var line in CollectionsMarshal.AsSpan(_lines))
            line.Left += (width - line.Width) * share;

        Size = new(width, bottom);
        _leastHeight = _lines.Count > 1 ? bottom : FontSize * LeastHeight;
    }
}

/// <summary>What letters drawn together have in common. Without a colour they take that of the text.</summary>
internal readonly record struct GlyphLook(Face Face, float Size, Color? Color, bool Bold);

/// <summary>Glyphs of one look in one line.</summary>
internal readonly record struct GlyphRun(GlyphLook Look, int Line, int Start, int End);

internal record struct TextLine
{
    public float Left { get; set; }
    public float Baseline { get; set; }
    public float Width { get; init; }
    public float Size { get; init; }
    public readonly float Top => Baseline - Size * TextLayout.Ascent;
    public readonly float Bottom => Baseline + Size * TextLayout.Descent;
}

/// <summary>A picture among the letters; its box has y down from the baseline.</summary>
internal readonly record struct PlacedPicture(Picture Picture, int Line, int Character, Box Box);

internal readonly record struct PlacedLink(string Id, int Line, float Left, float Right);
