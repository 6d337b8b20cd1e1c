using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// An outlined text as one image, for when its glyphs won't do: a new size each frame is slow, and see-through letters would
/// show the outline of their neighbours.
/// </summary>
internal sealed class TextImage
{
    private const int DrawsToRest = 8; // a pulse also stands still for a moment where it turns
    private const float LargestStretch = 1.3f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private SKImage _image;
    private float _scale;
    private SKPoint _margin; // of the image around the block, in pixels
    private SKMatrix _last;
    private int _restingDraws = DrawsToRest;

    /// <summary>To be asked once each time the text is drawn.</summary>
    public bool IsNeeded(SKCanvas canvas, bool asOne)
    {
        var place = canvas.TotalMatrix;
        var isFirst = _last.ScaleX == 0 && _last.SkewX == 0;
        _restingDraws = isFirst || SameShape(place, _last) ? Math.Min(_restingDraws + 1, DrawsToRest) : 0;
        _last = place;

        // Without a graphics card, stretching an image takes longer than drawing new letters.
        return asOne || _restingDraws < DrawsToRest && canvas.Context != null;
    }

    public void Draw(SKCanvas canvas, SKPaint paint, TextInk ink, TextStyle style, Vector2 size)
    {
        var place = _last;
        var scale = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
        if (scale == 0)
            return;

        if (_image == null || scale > _scale * LargestStretch)
            Make(place, _restingDraws < DrawsToRest ? MathF.Max(scale, Art.Density) : scale, ink, style, size);

        canvas.DrawImage(
            _image,
            SKRect.Create(-_margin.X / _scale, -_margin.Y / _scale, _image.Width / _scale, _image.Height / _scale),
            Smooth,
            paint);
    }

    public void Forget()
    {
        _image?.Dispose();
        _image = null;
    }

    private void Make(SKMatrix place, float scale, TextInk ink, TextStyle style, Vector2 size)
    {
        Forget();
        _scale = scale;

        // The image has the same share of a pixel as the glyphs, or a text would twitch when it starts to fade.
        var reach = MathF.Ceiling(style.ReachAt(style.Size) * scale);
        _margin = new(reach + Fraction(place.TransX), reach + Fraction(place.TransY));
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)MathF.Ceiling(size.X * scale + 2 * reach) + 1,
            (int)MathF.Ceiling(size.Y * scale + 2 * reach) + 1));
        surface.Canvas.Translate(_margin);
        surface.Canvas.Scale(scale);
        ink.Draw(surface.Canvas, style);
        _image = surface.Snapshot();
    }

    private static bool SameShape(SKMatrix one, SKMatrix other) =>
        one.ScaleX == other.ScaleX && one.ScaleY == other.ScaleY && one.SkewX == other.SkewX && one.SkewY == other.SkewY;

    private static float Fraction(float value) => value - MathF.Floor(value);
}
