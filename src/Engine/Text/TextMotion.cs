using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Remembers from draw to draw whether a text is on the move.</summary>
internal struct TextMotion
{
    private const int DrawsToSettle = 8; // a pulse also stands still for a moment where it turns

    private SKMatrix _place;
    private int _changingDraws; // counts down from the last change of size or direction

    /// <summary>In the very place of the last draw, or drawn for the first time.</summary>
    public bool IsStill { get; private set; }

    /// <summary>Growing, shrinking or turning.</summary>
    public readonly bool IsChanging => _changingDraws > 0;

    public void Follow(SKMatrix place)
    {
        var isFirst = _place == default;
        IsStill = isFirst || place == _place;
        _changingDraws = isFirst || HasShapeOf(place) ? Math.Max(0, _changingDraws - 1) : DrawsToSettle;
        _place = place;
    }

    private readonly bool HasShapeOf(SKMatrix place) =>
        place.ScaleX == _place.ScaleX && place.ScaleY == _place.ScaleY && place.SkewX == _place.SkewX && place.SkewY == _place.SkewY;
}
