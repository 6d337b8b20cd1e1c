using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Shapes of plain colour.</summary>
partial class Painter
{
    private readonly SKPaint _shapePaint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Draws a box; with a line width only its border, of which half lies outside.</summary>
    public void DrawBox(Box box, Color color, in Matrix3x2 place, float corner = 0, float lineWidth = 0)
    {
        _statistics.Shapes++;
        _shapePaint.Color = color.WithAlpha(color.A * Alpha);
        _shapePaint.IsStroke = lineWidth > 0;
        _shapePaint.StrokeWidth = lineWidth;
        var matrix = place * View;
        _canvas.SetMatrix(ToCanvas(matrix));
        if (corner == 0)
            _canvas.DrawRect(ToRect(box), _shapePaint);
        else
            _canvas.DrawRoundRect(Round(box, corner), _shapePaint);
        if (IsNoting)
            Note(HashCode.Combine(box, _shapePaint.Color, corner, lineWidth), ToRect(box), matrix, lineWidth * ScaleOf(matrix));
    }
}

public struct PainterStatistics
{
    public int Pictures;
    public int Texts;
    public int Shapes;
    public int Layers; // each costs as much as a thousand small pictures
}
