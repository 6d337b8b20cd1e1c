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
        // The plant stands where the fewest steps lead off the board.
        var steps = plant.SpreadSteps.ToArray();
        var ring = Enumerable.Range(0, Rings.Length).MinBy(ring => steps.Count(step => !IsRing(ring + step.Outwards)));
        _pieces.Clear();
        _pieces.AddRange(
            from step in steps.Distinct()
            where IsRing(ring + step.Outwards) && step != (0, 0)
            select (Art.Get($"ui/spread-lit-{Rings[ring + step.Outwards]}"), step.Clockwise));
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
