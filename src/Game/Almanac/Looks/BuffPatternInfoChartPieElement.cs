using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Shows on a small board which neighbours grow when a merge makes a plant: the plant in gold, the others in green, and its merge
/// level at the corner.
/// </summary>
public sealed class BuffPatternInfoChartPieElement : Visual
{
    private const int Sectors = 8;
    private const float PictureSize = 392;

    private static readonly string[] Rings = ["inner", "middle", "outer"];

    private readonly List<(Picture Piece, int Sector)> _pieces = [];
    internal readonly Image Badge = Ui.Image("ui/level-1");
    internal readonly Label Level = Ui.Label("", 32);
    internal readonly Label Info = Ui.Words("", 30);

    /// <param name="place">Where the plant stands. Without it, where the fewest sparks leave the board.</param>
    public void Initialize(PlaceableSettings plant, RingType? place = null)
    {
        var steps = plant.SpreadSteps.ToArray();
        var ring = (int?)place ?? Enumerable.Range(0, Rings.Length).MinBy(ring => steps.Count(step => !IsRing(ring + step.Outwards)));
        _pieces.Clear();
        _pieces.AddRange(
            from step in steps.Distinct()
            where IsRing(ring + step.Outwards) && step != (0, 0)
            select (Art.Get($"ui/spread-lit-{Rings[ring + step.Outwards]}"), step.Clockwise));
        _pieces.Add((Art.Get($"ui/spread-hero-{Rings[ring]}"), 0));
        Badge.Picture = MergeBadgeRepository.GetBadge(plant.mergeLevel);
        Level.Number = plant.mergeLevel;
        Info.Text = LocalizationService.Get(merge_spread_info, plant.mergeLevel);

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
    public static BuffPatternInfoChartPieElement SpreadChart(float size)
    {
        var chart = new BuffPatternInfoChartPieElement();
        return On(chart).Size(size).With(chart.Badge.Size(66).At(right: -8, bottom: -4).With(chart.Level.Fill(8)));
    }

    /// <summary>Tells beside a chart what sparks do.</summary>
    public static Row SparksPanel(BuffPatternInfoChartPieElement chart) =>
        TextRow(26, chart, Column(4, Align.Stretch, Words(merge_spread, 38), chart.Info).Grow())
            .On("ui/panel", new(24, 12, 22, 20), cornerScale: 0.7f);
}
