using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>What holds for all that is drawn between two calls: clips and layers. Also the darkness with holes.</summary>
partial class Painter
{
    private readonly SKRoundRect _round = new();
    private readonly SKPaint _layerPaint = new();
    private readonly Stack<float> _alphas = new();
    private readonly Stack<(SKCanvas Canvas, Matrix3x2 View, float Alpha)> _outside = new();

    /// <summary>Until <see cref="EndClip"/>, nothing shows outside the box. Round corners cost more than square ones.</summary>
    public void BeginClip(Box box, in Matrix3x2 place, float corner = 0)
    {
        _canvas.Save();
        _canvas.SetMatrix(ToCanvas(place * View));
        if (corner == 0)
            _canvas.ClipRect(ToRect(box));
        else
            _canvas.ClipRoundRect(Round(box, corner), antialias: true);
        _open = _canvas.DeviceClipBounds;
        if (IsNoting)
            Note(HashCode.Combine(box, corner), ToRect(box), place * View);
    }

    public void EndClip()
    {
        _canvas.Restore();
        _open = _canvas.DeviceClipBounds;
    }

    /// <summary>
    /// Until <see cref="EndLayer"/>, all is drawn as one picture, which then fades by the present alpha.
    /// Expensive while it fades: only for what overlaps itself.
    /// </summary>
    public void BeginLayer(Box box, in Matrix3x2 place)
    {
        if (Alpha < 1)
        {
            OpenLayer(box, place);
            return;
        }

        _canvas.Save();
        _alphas.Push(Alpha);
    }

    public void EndLayer()
    {
        _canvas.Restore();
        _open = _canvas.DeviceClipBounds; // a clip in the layer has left its bounds there
        Alpha = _alphas.Pop();
    }

    /// <summary>Takes the shape of a picture out of the present layer: what is drawn there later hides this one, even where it is clear.</summary>
    public void CutOut(Picture picture, in Matrix3x2 place)
    {
        _paint.BlendMode = SKBlendMode.DstOut;
        Draw(picture, place);
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    /// <summary>Until <see cref="EndPicture"/>, all is drawn into the picture. False if it is still good: then there is nothing to end.</summary>
    public bool BeginPicture(DrawnPicture picture)
    {
        if (!picture.TryOpen(_card, _density, out var canvas, out var view))
            return false;

        _outside.Push((_canvas, View, Alpha));
        (_canvas, View, Alpha, _open) = (canvas, view, 1, canvas.DeviceClipBounds);
        return true;
    }

    public void EndPicture()
    {
        (_canvas, View, Alpha) = _outside.Pop();
        _open = _canvas.DeviceClipBounds;
    }

    /// <summary>Covers a box with a colour but for some holes, through which the picture behind shines.</summary>
    public void DrawVeil(Box box, Color color, ReadOnlySpan<Hole> holes, in Matrix3x2 place)
    {
        OpenLayer(box, place);
        DrawBox(box, color, place);
        _shapePaint.BlendMode = SKBlendMode.DstOut;
        foreach (var hole in holes)
        {
            if (hole.Picture != null)
                CutOut(hole.Picture, hole.Place * place);
            else
                DrawBox(hole.Box, Color.White, place, hole.Corner);
        }

        _shapePaint.BlendMode = SKBlendMode.SrcOver;
        EndLayer();
    }

    private void OpenLayer(Box box, in Matrix3x2 place)
    {
        _statistics.Layers++;
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(Alpha, 0, 1) * 255));
        _canvas.SetMatrix(ToCanvas(place * View));
        _canvas.SaveLayer(ToRect(box), _layerPaint);
        if (IsNoting)
            Note(HashCode.Combine(box, Alpha), ToRect(box), place * View);
        _alphas.Push(Alpha);
        Alpha = 1;
    }

    // Leaves only the part of a box that is filled.
    private void Cut(SKRect box, in Matrix3x2 matrix, Fill fill)
    {
        _canvas.Save();
        _canvas.SetMatrix(ToCanvas(matrix));
        var (width, height) = (box.Width * fill.Amount, box.Height * fill.Amount);
        switch (fill.From)
        {
            case FillFrom.Left:
                _canvas.ClipRect(new(box.Left, box.Top, box.Left + width, box.Bottom));
                return;
            case FillFrom.Right:
                _canvas.ClipRect(new(box.Right - width, box.Top, box.Right, box.Bottom));
                return;
            case FillFrom.Bottom:
                _canvas.ClipRect(new(box.Left, box.Bottom - height, box.Right, box.Bottom));
                return;
            case FillFrom.Top:
                _canvas.ClipRect(new(box.Left, box.Top, box.Right, box.Top + height));
                return;
        }

        _canvas.Translate(box.MidX, box.MidY);
        _canvas.Scale(box.Width, box.Height);
        _canvas.RotateDegrees(fill.From switch
        {
            FillFrom.TopCounterClockwise => -360 * fill.Amount,
            FillFrom.TopBothSides => -180 * fill.Amount,
            _ => 0,
        });
        _canvas.ClipPath(Wedges.Path(fill.Amount), antialias: true);
    }

    private SKRoundRect Round(Box box, float corner)
    {
        _round.SetRect(ToRect(box), corner, corner);
        return _round;
    }

    private static SKRect ToRect(Box box) => new(box.X, -box.Top, box.Right, -box.Y);
}

/// <summary>An opening in a veil: a box, with round corners if wanted, a circle, or the shape of a picture.</summary>
public readonly record struct Hole(Box Box, float Corner = 0)
{
    internal Picture? Picture { get; private init; }
    internal Matrix3x2 Place { get; private init; }

    public static Hole Circle(Vector2 centre, float radius) => new(Box.Around(centre, new(2 * radius)), radius);

    public static Hole Of(Picture picture, Matrix3x2 place) => new() { Picture = picture, Place = place };
}

/// <summary>Slices of a round cake, clockwise from the top, made once for each of a few sizes.</summary>
internal static class Wedges
{
    private const int Steps = 720;

    private static readonly SKPath?[] Paths = new SKPath[Steps + 1];

    public static SKPath Path(float amount)
    {
        var step = (int)MathF.Round(amount * Steps);
        return Paths[step] ??= Create(step * 360f / Steps);
    }

    private static SKPath Create(float degrees)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, 0);
        builder.ArcTo(SKRect.Create(-1, -1, 2, 2), -90, degrees, forceMoveTo: false);
        builder.Close();
        return builder.Detach();
    }
}
