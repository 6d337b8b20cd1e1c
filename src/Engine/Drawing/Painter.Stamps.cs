using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Many small pictures in one call: particles.</summary>
partial class Painter
{
    // The drawing library takes whole arrays, so there are some of each length; what is left over is drawn in no size.
    private readonly Dictionary<int, StampRow> _stampRows = [];

    /// <summary>
    /// Draws copies of pictures, each turned, scaled evenly and tinted for itself. As long as their pictures lie on one page,
    /// a thousand cost as much as some twenty single ones.
    /// </summary>
    public void Draw(ReadOnlySpan<Stamp> stamps, in Matrix3x2 place, bool additive = false)
    {
        if (stamps.IsEmpty)
            return;

        var length = (int)BitOperations.RoundUpToPowerOf2((uint)stamps.Length);
        if (!_stampRows.TryGetValue(length, out var row))
            _stampRows[length] = row = new(new SKRect[length], new SKRotationScaleMatrix[length], new SKColor[length]);

        var matrix = place * View;
        var scale = ScaleOf(matrix);
        UseAlpha(1);
        _paint.BlendMode = additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        _canvas.SetMatrix(ToCanvas(matrix));

        // Particles that shrink away keep their pixels: a smaller picture would lie on another page.
        var leastScale = _density * 0.45f;
        Page? page = null;
        var count = 0;
        foreach (ref readonly var stamp in stamps)
        {
            if (stamp.Scale <= 0)
                continue;

            var raster = RasterFor(stamp.Picture, MathF.Max(scale * stamp.Scale, leastScale))!;
            if (raster.Page != page)
            {
                DrawRow(row, count, page, matrix);
                (page, count) = (raster.Page, 0);
            }

            var perPixel = raster.Frame.Width / raster.Source.Width;
            row.Sources[count] = raster.Source;
            row.Places[count] = SKRotationScaleMatrix.CreateDegrees(
                stamp.Scale * perPixel, -stamp.Rotation, stamp.Position.X, -stamp.Position.Y, -raster.Frame.Left / perPixel, -raster.Frame.Top / perPixel);
            row.Colors[count++] = stamp.Color;
        }

        DrawRow(row, count, page, matrix);
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    private void DrawRow(StampRow row, int count, Page? page, in Matrix3x2 matrix)
    {
        if (count == 0)
            return;

        Array.Clear(row.Places, count, row.Places.Length - count);
        _canvas.DrawAtlas(page!.ImageFor(_card), row.Sources, row.Places, row.Colors, SKBlendMode.Modulate, Smooth, _paint);
        for (var i = 0; i < count && IsNoting; i++)
        {
            var place = row.Places[i].ToMatrix().MapRect(SKRect.Create(row.Sources[i].Width, row.Sources[i].Height));
            Note(HashCode.Combine(row.Sources[i], row.Places[i], row.Colors[i]), place, matrix);
        }
    }

    private sealed record StampRow(SKRect[] Sources, SKRotationScaleMatrix[] Places, SKColor[] Colors);
}

/// <summary>A copy of a picture: where its pivot lies, how it is turned (degrees), scaled and tinted.</summary>
public readonly record struct Stamp(Picture Picture, Vector2 Position, float Rotation, float Scale, Color Color);
