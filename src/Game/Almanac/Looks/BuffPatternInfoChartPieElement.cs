namespace Sproutmere;

/// <summary>Shows on a small board which neighbours grow when a plant merges: the plant in gold, the others in green.</summary>
public sealed class BuffPatternInfoChartPieElement : Visual
{
    private const int Sectors = 8;
    private const float PictureSize = 392;

    private static readonly string[] Rings = ["inner", "middle", "outer"];

    private readonly List<(Picture Piece, int Sector)> _pieces = [];

    public void Initialize(PlaceableSettings plant)
    {
        (int Count, int Clockwise, int Outwards)[] directions =
        [
            (plant.clockwiseEffect, 1, 0), (plant.counterClockwiseEffect, -1, 0), (plant.upEffect, 0, 1), (plant.downEffect, 0, -1),
            (plant.cwUpEffect, 1, 1), (plant.cwDownEffect, 1, -1), (plant.counterCwUpEffect, -1, 1), (plant.counterCwDownEffect, -1, -1),
        ];

        // The plant stands where the fewest steps lead off the board.
        var steps = directions.SelectMany(way => Enumerable.Range(1, way.Count)
            .Select(step => (Sector: step * way.Clockwise, Ring: step * way.Outwards))).ToArray();
        var ring = Enumerable.Range(0, Rings.Length).MinBy(ring => steps.Count(step => !IsRing(ring + step.Ring)));
        _pieces.Clear();
        _pieces.AddRange(
            from step in steps.Distinct()
            where IsRing(ring + step.Ring) && step != (0, 0)
            select (Art.Get($"ui/spread-lit-{Rings[ring + step.Ring]}"), step.Sector));
        _pieces.Add((Art.Get($"ui/spread-hero-{Rings[ring]}"), 0));

        static bool IsRing(int ring) => ring >= 0 && ring < Rings.Length;
    }

    public override void Draw(Painter painter)
    {
        var place = Matrix3x2.CreateScale(Rect.Width / PictureSize) * Matrix3x2.CreateTranslation(Rect.Box.Centre) * Rect.ToWorld;
        painter.Draw(Art.Get("ui/spread-board"), place, default);
        foreach (var (piece, sector) in _pieces)
            painter.Draw(piece, Matrix3x2.CreateRotation(-sector * MathF.Tau / Sectors) * place, default);
    }
}

partial class Ui
{
    public static BuffPatternInfoChartPieElement SpreadChart(float size) => On(new BuffPatternInfoChartPieElement()).Size(size);
}
