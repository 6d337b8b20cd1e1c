using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// The pictures and texts of a frame, to be drawn again in the same places without the painter and the game around it:
/// what they cost alone. Good until other pictures are painted.
/// </summary>
public sealed class FrameRecord
{
    private readonly List<Action<SKCanvas>> _draws = [];
    private SKPaint _paint;

    public void Draw(SKCanvas canvas)
    {
        foreach (var draw in _draws)
            draw(canvas);
    }

    internal void Add(Action<SKCanvas> draw) => _draws.Add(draw);

    /// <summary>A copy of a paint as it is now. What is drawn in a row with the same shares it.</summary>
    internal SKPaint Keep(SKPaint paint)
    {
        if (_paint == null || _paint.Color != paint.Color || _paint.BlendMode != paint.BlendMode || _paint.ColorFilter != paint.ColorFilter)
            _paint = paint.Clone();
        return _paint;
    }
}
