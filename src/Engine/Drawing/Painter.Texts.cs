using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Texts.</summary>
partial class Painter
{
    private (Color Color, SKBlendMode Meeting) _cover;
    private SKColorFilter? _coverFilter;

    /// <summary>Draws a text in its room. A look with rim, shine or dissolve leaves these out.</summary>
    public void Draw(TextBlock text, in Matrix3x2 place, in Look look = default)
    {
        UseAlpha(look.Alpha);
        if (_paintAlpha == 0)
            return;

        _statistics.Texts++;
        var box = text.Box;
        var matrix = Matrix3x2.CreateTranslation(box.X, box.Top) * place * View;
        var room = SKRect.Create(box.Width, box.Height);
        var rim = text.FontSize * ScaleOf(matrix) / 2;
        if (IsOutside(room, matrix, rim))
            return;

        var isPlain = look.IsPlain && _paintAlpha == 255;
        _canvas.SetMatrix(ToCanvas(matrix));
        _paint.BlendMode = look.Additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        _paint.ColorFilter = isPlain ? null : FilterOf(look);
        text.Draw(_canvas, isPlain ? null : _paint);
        if (IsNoting)
            Note(HashCode.Combine(text.Mark, _paintAlpha, look), room, matrix, rim);

        _paint.ColorFilter = null;
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    private SKColorFilter? FilterOf(in Look look)
    {
        if (look.Flash.A > 0)
            return Cover(look.Flash, SKBlendMode.SrcATop);
        return look.IsTinted ? Cover(look.Tint, SKBlendMode.Modulate) : ColorStrengths.Filter(look.ColorStrength);
    }

    // Most texts in a row that have a colour of their own share it.
    private SKColorFilter Cover(Color color, SKBlendMode meeting)
    {
        if (_cover != (color, meeting))
        {
            _cover = (color, meeting);
            _coverFilter?.Dispose();
            _coverFilter = SKColorFilter.CreateBlendMode(color, meeting);
        }

        return _coverFilter!;
    }
}
