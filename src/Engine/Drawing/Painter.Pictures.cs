using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Pictures, alone and in boxes.</summary>
partial class Painter
{
    private const float OutlineWidth = 5; // screen units
    private const int OutlineSteps = 12;

    // The drawing library takes whole arrays: these serve every picture that needs a colour of its own.
    private readonly SKRect[] _oneSource = new SKRect[1];
    private readonly SKRotationScaleMatrix[] _onePlace = [SKRotationScaleMatrix.Identity];
    private readonly SKColor[] _oneColor = new SKColor[1];
    private readonly PictureShader _shader = new();
    private Part[] _parts = new Part[9];

    /// <summary>Draws a picture in its natural size, its pivot on the origin of the place.</summary>
    public void Draw(Picture picture, in Matrix3x2 place, in Look look = default)
    {
        var matrix = place * View;
        var isOutside = IsOutside(picture.Frame, matrix, ReachOf(look));
        var raster = RasterFor(picture, ScaleOf(matrix), isOutside)!;
        if (isOutside)
            return;
        if (!look.IsPlain)
        {
            _parts[0] = new(raster.Source, raster.Frame);
            DrawParts(raster, 1, matrix, look);
            return;
        }

        // Nearly everything comes along here: no more than one call that sets the matrix and one that draws.
        UseAlpha(look.Alpha);
        _canvas.SetMatrix(ToCanvas(matrix));
        _canvas.DrawImage(raster.Page.ImageFor(_card), raster.Source, raster.Frame, Smooth, _paint);
        if (IsNoting)
            Note(HashCode.Combine(raster.Mark, _paintAlpha), raster.Frame, matrix);
    }

    /// <summary>Fills a box with a picture. One that has margins keeps its corners.</summary>
    public void Draw(Picture picture, Box box, in Matrix3x2 place, in Look look = default, Fill fill = default)
    {
        var matrix = place * View;
        var stretch = picture.Slices == null ? Math.Max(box.Width / picture.Size.X, box.Height / picture.Size.Y) : 1;
        var target = ToRect(box);
        var isOutside = IsOutside(target, matrix, ReachOf(look));
        var raster = RasterFor(picture, ScaleOf(matrix) * stretch, isOutside)!;
        if (isOutside || fill is { From: not FillFrom.Nowhere, Amount: <= 0 })
            return;

        var isCut = fill is { From: not FillFrom.Nowhere, Amount: < 1 };
        if (isCut)
            Cut(target, matrix, fill);
        if (isCut && IsNoting)
            Note(fill.GetHashCode(), target, matrix);
        DrawParts(raster, picture.Slices is { } slices ? Slice(raster, target, slices) : Whole(raster, target), matrix, look);
        if (isCut)
            _canvas.Restore();
    }

    /// <summary>Fills a box with a picture again and again from the upper left corner on, in its natural size.</summary>
    public void DrawTiled(Picture picture, Box box, in Matrix3x2 place, in Look look = default)
    {
        var matrix = place * View;
        var raster = RasterFor(picture, ScaleOf(matrix))!;
        DrawParts(raster, Tile(raster, ToRect(box)), matrix, look);
    }

    /// <summary>
    /// Draws only the rim that a picture in this place would have, which grows with it. A figure of many parts gets its rim
    /// by drawing those of all parts first.
    /// </summary>
    public void DrawOutline(Picture picture, in Matrix3x2 place, Color color) => Draw(picture.Rim, place, new Look { Tint = color });

    /// <returns>Null if it lies outside and has no pixels yet.</returns>
    private Raster? RasterFor(Picture picture, float scale, bool isOutside = false)
    {
        var raster = picture.Find(scale, _density)
            ?? (IsInTime ? Atlas.BestInTime(picture, scale, _density, isOutside) : Atlas.Best(picture, scale, _density));
        if (raster == null)
            return null;

        raster.Page.LastUse = _frame;
        _statistics.Pictures++;
        return raster;
    }

    private void DrawParts(Raster raster, int count, in Matrix3x2 matrix, in Look look)
    {
        if (look.Outline.A > 0)
            DrawOutline(raster, count, matrix, look.Outline);

        UseAlpha(look.Alpha);
        if (look.IsPlain)
            DrawPlain(raster, count, matrix);
        else
            DrawDressed(raster, count, matrix, look);
        if (IsNoting)
        {
            var mark = HashCode.Combine(raster.Mark, _paintAlpha, look);
            for (var i = 0; i < count; i++)
                Note(HashCode.Combine(mark, _parts[i]), _parts[i].Target, matrix, ReachOf(look));
        }
    }

    private void DrawDressed(Raster raster, int count, in Matrix3x2 matrix, in Look look)
    {
        _paint.BlendMode = look.Additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        _paint.ColorFilter = ColorStrengths.Filter(look.ColorStrength);
        if (look.NeedsShader)
        {
            DrawShaded(raster, count, matrix, look);
        }
        else
        {
            if (look.IsTinted)
                DrawColored(raster, count, matrix, look.Tint, SKBlendMode.Modulate);
            else if (look.Flash.A == 0)
                DrawPlain(raster, count, matrix);
            if (look.Flash.A > 0)
                DrawColored(raster, count, matrix, look.Flash, look.IsTinted ? SKBlendMode.DstIn : SKBlendMode.DstATop);
        }

        _paint.ColorFilter = null;
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    private void DrawPlain(Raster raster, int count, in Matrix3x2 matrix)
    {
        _canvas.SetMatrix(ToCanvas(matrix));
        for (var i = 0; i < count; i++)
            _canvas.DrawImage(raster.Page.ImageFor(_card), _parts[i].Source, _parts[i].Target, Smooth, _paint);
    }

    // The colour meets the picture before both meet the canvas: times it, on top of it or in its shape.
    private void DrawColored(Raster raster, int count, in Matrix3x2 matrix, Color color, SKBlendMode meeting)
    {
        _oneColor[0] = color;
        for (var i = 0; i < count; i++)
        {
            _oneSource[0] = _parts[i].Source;
            _canvas.SetMatrix(ToCanvas(_parts[i].SourceToTarget, matrix));
            _canvas.DrawAtlas(raster.Page.ImageFor(_card), _oneSource, _onePlace, _oneColor, meeting, Smooth, _paint);
        }
    }

    private void DrawShaded(Raster raster, int count, in Matrix3x2 matrix, in Look look)
    {
        var whole = _parts[0].Target;
        for (var i = 1; i < count; i++)
            whole.Union(_parts[i].Target);

        for (var i = 0; i < count; i++)
        {
            var (source, target) = _parts[i];
            using var shader = _shader.Create(raster.Page.ImageFor(_card), source, target, whole, look);
            _paint.Shader = shader;
            _canvas.SetMatrix(ToCanvas(matrix));
            _canvas.DrawRect(target, _paint);
        }

        _paint.Shader = null;
    }

    // The picture's shape in the colour of the rim, moved a little in all directions.
    private void DrawOutline(Raster raster, int count, in Matrix3x2 matrix, Color color)
    {
        UseAlpha(1);
        for (var i = 0; i < OutlineSteps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / OutlineSteps);
            var step = Matrix3x2.CreateTranslation(new Vector2(cos, sin) * OutlineWidth * _density);
            DrawColored(raster, count, matrix * step, color, SKBlendMode.DstIn);
        }
    }

    private int Whole(Raster raster, SKRect target)
    {
        _parts[0] = new(raster.Source, target);
        return 1;
    }

    private int Slice(Raster raster, SKRect target, Margins margins)
    {
        // In a box too small for them, the corners shrink evenly.
        var shrink = Math.Min(1, Math.Min(target.Width / (margins.Left + margins.Right), target.Height / (margins.Top + margins.Bottom)));
        var source = raster.Source;
        var perUnit = new Vector2(source.Width / raster.Frame.Width, source.Height / raster.Frame.Height);
        Span<float> sourceX = [source.Left, source.Left + margins.Left * perUnit.X, source.Right - margins.Right * perUnit.X, source.Right];
        Span<float> sourceY = [source.Top, source.Top + margins.Top * perUnit.Y, source.Bottom - margins.Bottom * perUnit.Y, source.Bottom];
        Span<float> targetX = [target.Left, target.Left + margins.Left * shrink, target.Right - margins.Right * shrink, target.Right];
        Span<float> targetY = [target.Top, target.Top + margins.Top * shrink, target.Bottom - margins.Bottom * shrink, target.Bottom];

        var count = 0;
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 3; x++)
            {
                var part = new Part(
                    new(sourceX[x], sourceY[y], sourceX[x + 1], sourceY[y + 1]),
                    new(targetX[x], targetY[y], targetX[x + 1], targetY[y + 1]));
                if (part.Target is { Width: > 0, Height: > 0 })
                    _parts[count++] = part;
            }
        }

        return count;
    }

    private int Tile(Raster raster, SKRect target)
    {
        var (width, height) = (raster.Frame.Width, raster.Frame.Height);
        var columns = (int)MathF.Ceiling(target.Width / width);
        var rows = (int)MathF.Ceiling(target.Height / height);
        if (_parts.Length < columns * rows)
            Array.Resize(ref _parts, columns * rows);

        for (var i = 0; i < columns * rows; i++)
        {
            var corner = new SKPoint(target.Left + i % columns * width, target.Top + i / columns * height);
            var share = new Vector2(Math.Min(1, (target.Right - corner.X) / width), Math.Min(1, (target.Bottom - corner.Y) / height));
            var source = raster.Source;
            _parts[i] = new(
                SKRect.Create(source.Left, source.Top, source.Width * share.X, source.Height * share.Y),
                SKRect.Create(corner.X, corner.Y, width * share.X, height * share.Y));
        }

        return columns * rows;
    }

    /// <summary>How far a picture shows beyond its edges, in pixels.</summary>
    private float ReachOf(in Look look) => look.Outline.A > 0 ? OutlineWidth * _density : 0;

    private void UseAlpha(float alpha)
    {
        var rounded = (byte)Math.Clamp(Alpha * alpha * 255 + 0.5f, 0, 255);
        if (rounded == _paintAlpha)
            return;

        _paintAlpha = rounded;
        _paint.Color = SKColors.White.WithAlpha(rounded);
    }

    // Art has y down, places have it up.
    private static SKMatrix ToCanvas(in Matrix3x2 matrix) =>
        new(matrix.M11, -matrix.M21, matrix.M31, matrix.M12, -matrix.M22, matrix.M32, 0, 0, 1);

    private static SKMatrix ToCanvas(in Matrix3x2 first, in Matrix3x2 matrix)
    {
        var all = first * Matrix3x2.CreateScale(1, -1) * matrix;
        return new(all.M11, all.M21, all.M31, all.M12, all.M22, all.M32, 0, 0, 1);
    }

    /// <summary>A piece of a page and where it goes, y down.</summary>
    private readonly record struct Part(SKRect Source, SKRect Target)
    {
        /// <summary>From pixels counted from the piece's corner.</summary>
        public Matrix3x2 SourceToTarget => new(Target.Width / Source.Width, 0, 0, Target.Height / Source.Height, Target.Left, Target.Top);
    }
}

/// <summary>Shows only a part of a picture, up to an amount from 0 to 1: bars and countdowns.</summary>
public readonly record struct Fill(FillFrom From, float Amount);

public enum FillFrom
{
    Nowhere, // the whole picture
    Left,
    Right,
    Bottom,
    Top,
    TopClockwise,
    TopCounterClockwise,
    TopBothSides,
}
