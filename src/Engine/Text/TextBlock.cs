using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// A text as a component holds it: with tags (see <see cref="TextTags"/>), laid out when it is first asked for after a
/// change, and kept ready to be drawn.
/// </summary>
public sealed class TextBlock
{
    private readonly TextLayout _layout = new();
    private readonly TextInk _ink = new();
    private readonly TextImage _image = new();
    private TextMotion _motion;
    private string _text = "";
    private TextStyle _style = TextStyle.Label;
    private Box _room;
    private string? _layoutLanguage;
    private int _visibleCharacters = int.MaxValue;
    private bool _isLaidOut;
    private bool _isInked;

    [AllowNull]
    public string Text
    {
        get => _text;
        set => Change(ref _text, value ?? "");
    }

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (value == _style)
                return;

            _isLaidOut &= value.HasPlacesOf(_style);
            _style = value;
            _image.Forget();
        }
    }

    /// <summary>
    /// The place to stand in, y up. A text too large for it shrinks or breaks its lines, as its style says.
    /// Without a width or height the text takes what it needs, on the side of the point that its style says.
    /// </summary>
    public Box Room
    {
        get => _room;
        set
        {
            _isLaidOut &= value.Size == _room.Size || _layout.Suits(RoomOf(value));
            _room = value;
        }
    }

    /// <summary>Null for that of <see cref="Fonts.Language"/>.</summary>
    public string? Language { get; set; }

    /// <summary>Whether its lines are read from the right.</summary>
    public bool RightToLeft => Fonts.IsReadFromRight(Language ?? Fonts.Language);

    /// <summary>Shows only the first characters, without moving them. Tags don't count.</summary>
    public int VisibleCharacters
    {
        get => _visibleCharacters;
        set
        {
            _isInked &= value == _visibleCharacters;
            _visibleCharacters = value;
        }
    }

    public int CharacterCount => Layout.CharacterCount;

    /// <summary>The size of the letters, smaller than that of the style if the text had to shrink.</summary>
    public float FontSize => Layout.FontSize;

    /// <summary>What the text takes up, y up, around the same point as its room.</summary>
    public Box Box
    {
        get
        {
            var size = Layout.Size;
            var left = (_room.Width - size.X) * TextLayout.ShareLeftOf(_style.Align, RightToLeft);
            var below = (_room.Height - size.Y) * _style.Stand switch { TextStand.Top => 1, TextStand.Middle => 0.5f, _ => 0 };
            return new(_room.X + left, _room.Y + below, size.X, size.Y);
        }
    }

    /// <summary>Tells what the last drawing looked like, apart from its place.</summary>
    internal int Mark => HashCode.Combine(_text, _style, _room.Size, _visibleCharacters, _layoutLanguage, _motion.IsStill, _motion.IsChanging);

    private TextLayout Layout
    {
        get
        {
            var language = Language ?? Fonts.Language;
            if (!_isLaidOut || language != _layoutLanguage)
            {
                _layout.Fill(_text, _style, RoomOf(_room));
                _layoutLanguage = language;
                _isLaidOut = true;
                _isInked = false;
            }

            return _layout;
        }
    }

    /// <summary>Lays out an invisible sentence, because the first one takes as long as a hundred others. Can run on any thread.</summary>
    public static void Rehearse()
    {
        var sentence = new TextBlock { Text = "First one, then all others.", Style = TextStyle.Sentence, Room = new(0, 0, 100, 0) };
        _ = sentence.Layout;
    }

    /// <summary>The id of the link under a point.</summary>
    public string? LinkAt(Vector2 point)
    {
        var box = Box;
        foreach (var link in Layout.Links)
        {
            var line = Layout.Lines[link.Line];
            var place = new Box(box.X + line.Left + link.Left, box.Top - line.Bottom, link.Right - link.Left, line.Bottom - line.Top);
            if (place.Contains(point))
                return link.Id;
        }

        return null;
    }

    /// <summary>
    /// Draws with y down from the upper left corner of <see cref="Box"/>. With a paint, the finished text is drawn like a
    /// picture: all of it takes its alpha, colour filter and blend mode.
    /// </summary>
    public void Draw(SKCanvas canvas, SKPaint? paint = null)
    {
        var layout = Layout;
        if (!_isInked)
        {
            _ink.Take(layout, _visibleCharacters);
            _image.Forget();
            _isInked = true;
        }

        if (layout.Size.X == 0)
            return;

        var place = canvas.TotalMatrix;
        _motion.Follow(place);
        var toPixel = _motion.IsStill ? FromBaselineToPixel(layout, place) : 0;
        canvas.Translate(0, toPixel);
        if (_style.HasInk && NeedsImage(canvas, paint))
        {
            _image.Draw(canvas, paint, _ink, _style, layout.Size, _motion.IsChanging);
        }
        else
        {
            _image.Forget();
            _ink.Draw(canvas, _style, paint);
        }

        canvas.Translate(0, -toPixel);
    }

    // Without a graphics card, stretching an image takes longer than drawing new letters.
    private bool NeedsImage(SKCanvas canvas, SKPaint? paint) => paint != null || _motion.IsChanging && canvas.Context != null;

    /// <summary>Letters are sharpest when they stand on whole pixels. Only those on the move may stand between.</summary>
    private static float FromBaselineToPixel(TextLayout layout, SKMatrix place)
    {
        if (place.SkewX != 0 || place.SkewY != 0 || place.ScaleY == 0)
            return 0;

        var baseline = place.TransY + layout.Lines[0].Baseline * place.ScaleY;
        return (MathF.Round(baseline) - baseline) / place.ScaleY;
    }

    private TextRoom RoomOf(Box box) => new(box.Width, box.Height, Language ?? Fonts.Language, RightToLeft);

    private void Change<T>(ref T field, T value)
    {
        _isLaidOut &= EqualityComparer<T>.Default.Equals(field, value);
        field = value;
    }
}
