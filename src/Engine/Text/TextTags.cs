using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Sproutmere.Engine;

/// <summary>
/// Reads the tags in texts: color, size, b, br, sprite, link, and the game's own words for colours.
/// Names ignore case. Unknown tags are left out; text that isn't a tag, such as "a &lt; b", is shown.
/// </summary>
public static class TextTags
{
    private const float LargestSizeTag = 5; // times the size of the text

    private static Dictionary<string, Picture> _pictures = [];
    private static Dictionary<string, Color> _colors = [];

    /// <summary>What &lt;sprite=3&gt; or &lt;sprite name="gem"&gt; shows. The game gives them before the first text.</summary>
    public static IReadOnlyDictionary<string, Picture> Pictures
    {
        get => _pictures;
        set => _pictures = new(value, StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>The game's own tags: &lt;damage&gt;12&lt;/damage&gt; takes the colour of "damage".</summary>
    public static IReadOnlyDictionary<string, Color> Colors
    {
        get => _colors;
        set => _colors = new(value, StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>Makes words of others, such as players' names, show as they were written.</summary>
    [return: NotNullIfNotNull(nameof(words))]
    public static string? Escape(string? words) => words?.Replace("<", "<\u200B");

    internal static void Read(string text, TextStyle style, TaggedText into)
    {
        into.Clear();
        var position = 0;
        while (position < text.Length)
        {
            if (text[position] == '<' && TryFindTag(text, position, out var end))
            {
                into.Apply(text.AsSpan(position + 1, end - position - 1), style);
                position = end + 1;
                continue;
            }

            // A lone half of a surrogate pair becomes the replacement character.
            System.Text.Rune.DecodeFromUtf16(text.AsSpan(position), out var rune, out var length);
            if (rune.Value != '\r')
                into.Add(rune.Value);
            position += length;
        }
    }

    private static bool TryFindTag(string text, int start, out int end)
    {
        end = -1;
        if (start + 1 >= text.Length || !(char.IsAsciiLetter(text[start + 1]) || text[start + 1] == '/'))
            return false;

        end = text.AsSpan(start).IndexOf('>');
        if (end < 0 || text.AsSpan(start + 1, end - 1).Contains('<'))
            return false;

        end += start;
        return true;
    }

    private static void Apply(this TaggedText into, ReadOnlySpan<char> tag, TextStyle style)
    {
        var closing = tag[0] == '/';
        if (closing)
            tag = tag[1..];
        var nameEnd = tag.IndexOfAny('=', ' ', '/');
        var name = nameEnd < 0 ? tag : tag[..nameEnd];
        var value = nameEnd < 0 ? "" : ValueOf(tag[nameEnd..]);

        if (Is(name, "br"))
            into.Add('\n');
        else if (Is(name, "b"))
            into.ChangeBold(closing ? -1 : 1);
        else if (Is(name, "link"))
            into.SetLink(closing ? null : value.ToString());
        else if (Is(name, "size"))
            Nest(into.Sizes, closing, SizeOf(value, style));
        else if (Is(name, "color"))
            Nest(into.Colors, closing, Color.TryParse(value.ToString(), out var color) ? color : null);
        else if (_colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var effect))
            Nest(into.Colors, closing, effect);
        else if (Is(name, "sprite") && _pictures.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out var picture))
            into.Add(picture);
    }

    private static bool Is(ReadOnlySpan<char> name, string known) => name.Equals(known, StringComparison.OrdinalIgnoreCase);

    /// <summary>The value in "=3", "=\"gem\"", " index=3" or " name=\"gem\" tint=1".</summary>
    private static ReadOnlySpan<char> ValueOf(ReadOnlySpan<char> rest)
    {
        var value = rest[(rest.IndexOf('=') + 1)..].Trim();
        if (value.Length > 1 && value[0] is '"' or '\'')
        {
            var quoted = value[1..];
            var quote = quoted.IndexOf(value[0]);
            return quote < 0 ? quoted : quoted[..quote];
        }

        var end = value.IndexOf(' ');
        return end < 0 ? value : value[..end];
    }

    /// <summary>"40" is in units, "+10" and "-10" differ from the text's size, "120%" is a share of it.</summary>
    private static float? SizeOf(ReadOnlySpan<char> value, TextStyle style)
    {
        var isShare = value.EndsWith("%");
        if (!float.TryParse(isShare ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return null;

        var share = isShare ? number / 100 : value[0] is '+' or '-' ? 1 + number / style.Size : number / style.Size;
        return float.IsFinite(share) ? Math.Clamp(share, 0.1f, LargestSizeTag) : null;
    }

    // A tag with a value that makes no sense still counts, so that its closing tag does not end another.
    private static void Nest<T>(Stack<T?> values, bool closing, T? value) where T : struct
    {
        if (!closing)
            values.Push(value ?? (values.TryPeek(out var outer) ? outer : null));
        else
            values.TryPop(out _);
    }
}

/// <summary>The characters of a text without its tags, in spans of one look.</summary>
internal sealed class TaggedText
{
    /// <summary>Stands for a picture: neither a letter nor a place to break a line.</summary>
    public const int PictureCharacter = '•';

    public readonly List<int> Characters = [];
    public readonly List<TextSpan> Spans = [];
    public readonly Stack<Color?> Colors = [];
    public readonly Stack<float?> Sizes = [];
    private int _bold;
    private string? _link;

    public void Clear()
    {
        Characters.Clear();
        Spans.Clear();
        Colors.Clear();
        Sizes.Clear();
        _bold = 0;
        _link = null;
    }

    public void ChangeBold(int by) => _bold = Math.Max(0, _bold + by);

    public void SetLink(string? id) => _link = id;

    public void Add(Picture picture)
    {
        Characters.Add(PictureCharacter);
        Extend(Look() with { Picture = picture });
    }

    public void Add(int character)
    {
        Characters.Add(character);
        Extend(Look());
    }

    private TextSpan Look() => new()
    {
        Color = Colors.TryPeek(out var color) ? color : null,
        Scale = (Sizes.TryPeek(out var scale) ? scale : null) ?? 1,
        Bold = _bold > 0,
        Link = _link,
    };

    private void Extend(TextSpan look)
    {
        if (Spans.Count == 0 || look.Picture != null || Spans[^1] with { End = 0 } != look)
            Spans.Add(look);
        Spans[^1] = look with { End = Characters.Count };
    }
}

/// <summary>Characters up to <see cref="End"/> that look the same.</summary>
internal readonly record struct TextSpan
{
    public int End { get; init; }
    public Color? Color { get; init; }
    public float Scale { get; init; }
    public bool Bold { get; init; }
    public string? Link { get; init; }
    public Picture? Picture { get; init; }
}
