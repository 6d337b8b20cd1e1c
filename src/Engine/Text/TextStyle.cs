namespace Sproutmere.Engine;

/// <summary>How a text looks.</summary>
public sealed record TextStyle
{
    public static readonly Color InkColor = Color.Parse("#3A1F2E");

    /// <summary>Names, numbers, titles and buttons: white letters with an ink outline.</summary>
    public static readonly TextStyle Label = new();

    /// <summary>Sentences on panels: brown letters without outline, in as many lines as they need.</summary>
    public static readonly TextStyle Sentence = new()
    {
        Size = 32,
        Fill = Color.Parse("#6B3B2C"),
        Ink = Color.Clear,
        Wrap = true,
    };

    public float Size { get; init; } = 34;

    /// <summary>A text too long for its room shrinks, at most to this size.</summary>
    public float SmallestSize { get; init; } = 20;

    public TextFill Fill { get; init; } = Color.White;

    /// <summary>The outline's colour. Clear leaves it out.</summary>
    public Color Ink { get; init; } = InkColor;

    /// <summary>What is seen of the outline around the letters, in units. Follows from the size where it is not given.</summary>
    public float? InkWidth { get; init; }

    public TextAlign Align { get; init; } = TextAlign.Centre;
    public TextStand Stand { get; init; } = TextStand.Middle;

    /// <summary>1 is the usual distance between lines.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Breaks lines at the width of the room. Otherwise only where the text says so.</summary>
    public bool Wrap { get; init; }

    /// <summary>What does not fit at the smallest size ends in "…". Otherwise it reaches out of its room.</summary>
    public bool Ellipsis { get; init; }

    internal bool HasInk => Ink.A > 0;

    // The measures of the art direction, as shares of the size. The outline never gets thinner than 3 units,
    // or small labels would drown in the picture behind them.
    internal float TrackingAt(float size) => size * (HasInk ? 0.035f : 0.01f); // extra room between letters
    internal float InkWidthAt(float size) => InkWidth * size / Size ?? MathF.Max(3, size * 0.085f);
    internal static float DropAt(float size) => size * 0.07f; // how far the outline reaches down further

    /// <summary>How far letters and ink may reach out of their block.</summary>
    internal float ReachAt(float size) => size * 0.25f + (HasInk ? InkWidthAt(size) + DropAt(size) : 0);

    /// <summary>Whether texts of both styles have all letters at the same places.</summary>
    internal bool HasPlacesOf(TextStyle other) =>
        Size == other.Size && SmallestSize == other.SmallestSize && HasInk == other.HasInk && Align == other.Align
        && Stand == other.Stand && LineSpacing == other.LineSpacing && Wrap == other.Wrap && Ellipsis == other.Ellipsis;
}

public enum TextAlign
{
    Start, // where reading starts: left, and right in Arabic
    Centre,
    End,
}

public enum TextStand
{
    Top,
    Middle,
    Bottom,
}

/// <summary>The colour of letters: one, or a blend between the four corners of each line.</summary>
public readonly record struct TextFill(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public bool IsPlain => TopLeft == TopRight && TopLeft == BottomLeft && TopLeft == BottomRight;

    public static TextFill Vertical(Color top, Color bottom) => new(top, top, bottom, bottom);

    public static implicit operator TextFill(Color color) => new(color, color, color, color);
}
