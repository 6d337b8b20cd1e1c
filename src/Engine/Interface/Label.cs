using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Shows a text, with tags. Without a size of its own it is as large as its text; otherwise the text shrinks or breaks.</summary>
public class Label : Content, IHasLook
{
    private static readonly Color GreyFill = Color.Parse("#F4EFF2");
    private static readonly Color GreyInk = Color.Parse("#75697A");

    private readonly TextBlock _block = new();
    private TextStyle _style = TextStyle.Label;
    private string? _language;
    private Vector2 _whole; // the size in unbroken lines
    private Vector2 _broken; // the size in lines of the width asked for last
    private float _brokenWidth;
    private bool _isMeasured;
    private bool _isGrey;
    private int _number;

    [AllowNull]
    public string Text
    {
        get => _block.Text;
        set
        {
            if (value != _block.Text)
                MeasureAgain();
            _block.Text = value;
        }
    }

    /// <summary>Shows a number in the way that <see cref="Format"/> writes it.</summary>
    public int Number
    {
        get => _number;
        set
        {
            _number = value;
            Text = Format(value);
        }
    }

    public Func<int, string> Format { get; set; } = number => number.ToString("N0");

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (value != _style)
                MeasureAgain();
            _style = value;
            ShowStyle();
        }
    }

    /// <summary>The look of words on a button that is of no use now.</summary>
    public bool IsGrey
    {
        get => _isGrey;
        set
        {
            _isGrey = value;
            ShowStyle();
        }
    }

    /// <summary>Null for the language of the game: a name in a list of languages is written in its own.</summary>
    public string? Language
    {
        get => _block.Language;
        set
        {
            _block.Language = value;
            MeasureAgain();
        }
    }

    public Look Look { get; set; }

    public float Alpha { get => Look.Alpha; set => Look = Look with { Alpha = value }; }

    /// <summary>Shows only the first characters, without moving them.</summary>
    public int VisibleCharacters { get => _block.VisibleCharacters; set => _block.VisibleCharacters = value; }

    public int CharacterCount => _block.CharacterCount;

    /// <summary>What the text takes up, as seen from the pivot.</summary>
    public Box TextBox => Block.Box;

    private TextBlock Block
    {
        get
        {
            var box = Rect.Box;
            _block.Room = new(box.X + Padding.Left, box.Y + Padding.Bottom, box.Width - Padding.Width, box.Height - Padding.Height);
            return _block;
        }
    }

    public override Vector2 Measure(float width) => MeasureText(width - Padding.Width) + Padding.Size;

    public override bool IsSeenAt(Vector2 worldPoint) => Alpha > 0 && Rect.Contains(TextBox, worldPoint);

    public override void Draw(Painter painter) => painter.Draw(Block, Rect.ToWorld, Look);

    /// <summary>The id of the link at a point of the world.</summary>
    public string? LinkAt(Vector2 worldPoint) => Block.LinkAt(Rect.FromWorld(worldPoint));

    private void MeasureAgain()
    {
        _isMeasured = false;
        Object?.ArrangeAgain();
    }

    private Vector2 MeasureText(float width)
    {
        if (!_isMeasured || _language != Fonts.Language)
        {
            _whole = SizeWithin(0);
            _brokenWidth = 0;
            _language = Fonts.Language;
            _isMeasured = true;
        }

        if (_whole.X <= width)
            return _whole;
        if (!_style.Wrap)
            return _whole with { X = width };
        if (_brokenWidth != width)
        {
            _broken = SizeWithin(width);
            _brokenWidth = width;
        }

        return _broken;
    }

    private Vector2 SizeWithin(float width)
    {
        _block.Room = new(0, 0, width, 0);
        return _block.Box.Size;
    }

    private void ShowStyle() => _block.Style = !_isGrey ? _style : _style with
    {
        Fill = GreyFill,
        Ink = GreyInk.WithAlpha(_style.Ink.A),
    };
}

/// <summary>Makes the links in a label's text something to press.</summary>
public sealed class Links : PointerArea
{
    /// <summary>Hears the id of the link that was clicked.</summary>
    public event Action<string>? Followed;

    public override bool ShowsHand => true;

    protected internal override bool Covers(Vector2 worldPoint) => Object.Get<Label>()!.LinkAt(worldPoint) != null;

    protected internal override void OnClicked()
    {
        if (Object.Get<Label>()!.LinkAt(PointerPoint) is { } id)
            Followed?.Invoke(id);
        base.OnClicked();
    }
}
