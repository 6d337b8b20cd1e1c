using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>One picture of the game. Anybody may hold it: it takes no room and no time before it is drawn.</summary>
public sealed class Picture
{
    private readonly Lock _gate = new();
    private readonly Lazy<Margins?> _slices;
    private PictureFile? _file;
    private volatile Raster[] _rasters = []; // from small to large

    internal Picture(string name)
    {
        Name = name;
        _slices = new(() => SliceTable.Of(name));
    }

    /// <summary>A picture that doesn't come from a file.</summary>
    internal Picture(string name, PictureFile file) : this(name) => _file = file;

    /// <summary>The path below content/art without ".svg": "ui/button-primary".</summary>
    public string Name { get; }

    /// <summary>In art units.</summary>
    public Vector2 Size => new(Frame.Width, Frame.Height);

    /// <summary>The point that lies on the place where the picture is drawn, from its lower left corner.</summary>
    public Vector2 Pivot => new(-Frame.Left, Frame.Bottom);

    /// <summary>What keeps its shape when the picture fills a box; null if it is stretched as a whole.</summary>
    public Margins? Slices => _slices.Value;

    /// <summary>The picture around its pivot, y down.</summary>
    internal SKRect Frame => File.Frame;

    /// <summary>White, to be drawn behind the picture in any colour.</summary>
    internal Picture Rim => field ??= new(Name, File.AsRim());

    internal PictureFile File => _file ??= PictureFile.Read(Name);

    /// <summary>How often it was drawn with pixels that don't quite suit.</summary>
    internal int PoorDraws { get; set; }

    /// <summary>Whether it is being painted in advance.</summary>
    internal bool IsAwaited { get; set; }

    /// <summary>Draws on a canvas of any kind, y down, in its present matrix.</summary>
    public void Draw(SKCanvas canvas, SKRect place, SKPaint? paint = null)
    {
        var matrix = canvas.TotalMatrix;
        var stretch = Math.Max(place.Width / Frame.Width, place.Height / Frame.Height);
        var scale = stretch * MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
        var raster = Atlas.Best(this, scale, Art.Density == 0 ? 1 : Art.Density);
        canvas.DrawImage(raster.Page.ImageFor(canvas.Context), raster.Source, place, Painter.Smooth, paint);
    }

    /// <summary>Whether something is to be seen there, in shares of the size from the lower left corner.</summary>
    internal bool IsPaintedAt(Vector2 place)
    {
        if (!new Box(0, 0, 1, 1).Contains(place))
            return false;

        var raster = _rasters is [.., var largest] ? largest : Atlas.Best(this, 1, Art.Density == 0 ? 1 : Art.Density);
        return raster.Page is AtlasPage page && page.IsPaintedAt(raster.Source, place);
    }

    /// <summary>The smallest pixels that suit.</summary>
    internal Raster? Find(float scale, float density)
    {
        var rasters = _rasters;
        for (var i = 0; i < rasters.Length; i++)
        {
            if (rasters[i].Suits(scale, density))
                return rasters[i];
        }

        return null;
    }

    /// <summary>The pixels that come closest, if there are any.</summary>
    internal Raster? FindAny(float scale)
    {
        // Of all sizes that the window had, only the latest one stays in use.
        var rasters = _rasters;
        var density = rasters.MaxBy(raster => raster.Page.LastUse)?.Density;
        return Array.Find(rasters, raster => raster.Density == density && raster.Scale >= scale)
            ?? Array.FindLast(rasters, raster => raster.Density == density);
    }

    internal void Add(Raster raster)
    {
        lock (_gate)
            _rasters = [.. _rasters.Append(raster).OrderBy(other => other.Scale)];
    }

    internal void Remove(Page page)
    {
        lock (_gate)
            _rasters = [.. _rasters.Where(raster => raster.Page != page)];
    }

    public override string ToString() => Name;
}

/// <summary>How far the four borders of a picture reach in, in art units.</summary>
[ListForm]
public readonly record struct Margins(
    [AtLeast(0)] float Left, [AtLeast(0)] float Top, [AtLeast(0)] float Right, [AtLeast(0)] float Bottom);

/// <summary>The pixels of a picture in one size.</summary>
internal sealed record Raster(Page Page, SKRect Source, SKRect Frame, float Scale, float Density)
{
    // Pixels may be blown up a little and shrunk to less than half before anyone sees it.
    public const float MostGrowth = 1.15f;
    public const float MostShrinking = 0.4f;

    /// <summary>Tells these pixels from all others, also from those that were drawn over.</summary>
    public int Mark => HashCode.Combine(RuntimeHelpers.GetHashCode(this), Page.Version);

    /// <summary>Whether there will be no others.</summary>
    public bool IsOnly { get; init; }

    public bool Suits(float scale, float density) =>
        density == Density && scale <= Scale * MostGrowth && scale >= Scale * MostShrinking || IsOnly;
}
