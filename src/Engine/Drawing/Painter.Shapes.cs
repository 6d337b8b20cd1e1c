using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Shapes of plain colour.</summary>
partial class Painter
{
    private const int GradientSteps = 6; // between the corners
    private const int PointsAcross = 4; // of a trail: clear, full, full, clear

    private readonly SKPaint _shapePaint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKPaint _meshPaint = new();
    private readonly Mesh _gradient = Mesh.Grid(GradientSteps + 1, GradientSteps + 1);
    private readonly Dictionary<int, Mesh> _trails = [];

    /// <summary>Draws a box; with a line width only its border, of which half lies outside.</summary>
    public void DrawBox(Box box, Color color, in Matrix3x2 place, float corner = 0, float lineWidth = 0)
    {
        UseShape(color, lineWidth, place);
        if (corner == 0)
            _canvas.DrawRect(ToRect(box), _shapePaint);
        else
            _canvas.DrawRoundRect(Round(box, corner), _shapePaint);
    }

    public void DrawCircle(Vector2 centre, float radius, Color color, in Matrix3x2 place, float lineWidth = 0)
    {
        UseShape(color, lineWidth, place);
        _canvas.DrawCircle(centre.X, -centre.Y, radius, _shapePaint);
    }

    public void DrawLine(Vector2 from, Vector2 to, float width, Color color, in Matrix3x2 place)
    {
        UseShape(color, width, place);
        _canvas.DrawLine(from.X, -from.Y, to.X, -to.Y, _shapePaint);
    }

    /// <summary>Blends four colours over a box.</summary>
    public void DrawGradient(Box box, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight, in Matrix3x2 place)
    {
        var i = 0;
        for (var y = 0; y <= GradientSteps; y++)
        {
            for (var x = 0; x <= GradientSteps; x++, i++)
            {
                var share = new Vector2((float)x / GradientSteps, (float)y / GradientSteps);
                _gradient.Points[i] = new(box.X + box.Width * share.X, box.Height * share.Y - box.Top);
                _gradient.Colors[i] = Color.Mix(Color.Mix(topLeft, topRight, share.X), Color.Mix(bottomLeft, bottomRight, share.X), share.Y);
            }
        }

        DrawMesh(_gradient, place);
    }

    /// <summary>Draws a band along some points, the newest first, that ends thin and in another colour or none.</summary>
    public void DrawTrail(ReadOnlySpan<Vector2> points, float width, Color color, Color endColor, in Matrix3x2 place)
    {
        if (points.Length < 2)
            return;

        // A few lengths serve all trails: what is too long lies folded in the last point.
        var length = (int)BitOperations.RoundUpToPowerOf2((uint)points.Length);
        if (!_trails.TryGetValue(length, out var mesh))
            _trails[length] = mesh = Mesh.Grid(PointsAcross, length);

        var soft = 1 / ScaleOf(place * View); // a pixel
        for (var i = 0; i < length; i++)
        {
            var at = Math.Min(i, points.Length - 1);
            var along = points[Math.Max(at - 1, 0)] - points[Math.Min(at + 1, points.Length - 1)];
            var across = along == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new(-along.Y, along.X));
            var share = (float)at / (points.Length - 1);
            var half = width / 2 * (1 - share);
            var blend = Color.Mix(color, endColor, share);
            for (var j = 0; j < PointsAcross; j++)
            {
                var isRim = j is 0 or PointsAcross - 1;
                var point = points[at] + across * (isRim ? half + soft : half) * (j < 2 ? -1 : 1);
                mesh.Points[i * PointsAcross + j] = new(point.X, -point.Y);
                mesh.Colors[i * PointsAcross + j] = isRim ? blend.WithAlpha(0) : blend;
            }
        }

        DrawMesh(mesh, place);
    }

    private void DrawMesh(Mesh mesh, in Matrix3x2 place)
    {
        _statistics.Shapes++;
        _meshPaint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(Alpha, 0, 1) * 255));
        _canvas.SetMatrix(ToCanvas(place * View));
        _canvas.DrawVertices(SKVertexMode.Triangles, mesh.Points, null, mesh.Colors, SKBlendMode.Modulate, mesh.Corners, _meshPaint);
    }

    private void UseShape(Color color, float lineWidth, in Matrix3x2 place)
    {
        _statistics.Shapes++;
        _shapePaint.Color = color.WithAlpha(color.A * Alpha);
        _shapePaint.IsStroke = lineWidth > 0;
        _shapePaint.StrokeWidth = lineWidth;
        _canvas.SetMatrix(ToCanvas(place * View));
    }

    /// <summary>Points in rows, with triangles between them.</summary>
    private sealed record Mesh(SKPoint[] Points, SKColor[] Colors, ushort[] Corners)
    {
        public static Mesh Grid(int columns, int rows)
        {
            var corners =
                from row in Enumerable.Range(0, rows - 1)
                from column in Enumerable.Range(0, columns - 1)
                let first = row * columns + column
                from corner in (int[])[first, first + 1, first + columns, first + 1, first + columns + 1, first + columns]
                select (ushort)corner;
            return new(new SKPoint[columns * rows], new SKColor[columns * rows], [.. corners]);
        }
    }
}

public struct PainterStatistics
{
    public int Pictures;
    public int Texts;
    public int Shapes;
    public int Layers; // each costs as much as a thousand small pictures
}
