using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// An outlined text as one image, for when its glyphs won't do: a new size each frame is slow, and see-through letters would
/// show the outline of their neighbours.
/// </summary>
internal sealed class TextImage
{
    private const float LargestStretch = 1.3f;

    private SKImage? _image;
    private float _scale;
    private SKPoint _margin; // of the image around the block, in pixels

    public void Draw(SKCanvas canvas, SKPaint? paint, TextInk ink, TextStyle style, Vector2 size, bool isChanging)
    {
        var place = canvas.TotalMatrix;
        var scale = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
        if (scale == 0)
            return;

        // What grows or shrinks will mostly come to rest in the screen's own scale.
        if (_image == null || scale > _scale * LargestStretch)
            Make(place, isChanging ? MathF.Max(scale, Art.Density) : scale, ink, style, size);

        canvas.DrawImage(
            _image,
            SKRect.Create(-_margin.X / _scale, -_margin.Y / _scale, _image.Width / _scale, _image.Height / _scale),
            Painter.Smooth,
            paint);
    }

    public void Forget()
    {
        _image?.Dispose();
        _image = null;
    }

    [MemberNotNull(nameof(_image))]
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

    private static float Fraction(float value) => value - MathF.Floor(value);
}
