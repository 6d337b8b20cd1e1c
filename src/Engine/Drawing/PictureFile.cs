using System.Buffers;
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Sproutmere.Engine;

/// <summary>The drawing behind a picture: what its file says at first sight, and how it becomes pixels.</summary>
internal sealed record PictureFile(string? Path, SKRect Frame, ulong Stamp)
{
    private const int MostBytes = 1_000_000; // of the text; the longest has 81,000
    private const float MostArea = 4_000_000; // square art units; the largest has 2,300,000
    private const float RimWidth = 9; // art units, as wide as the ink of figures
    private const int RimSteps = 16;

    private static readonly SKRect MissingFrame = new(-64, -64, 64, 64);
    private static readonly SearchValues<char> PartsOfAddresses = SearchValues.Create(":/\\");

    private readonly PictureFile? _core; // of a rim

    public static string Folder { get; } = System.IO.Path.Combine(AppFolders.Content, "art");

    private PictureFile(PictureFile core, SKRect frame) : this(core.Path, frame, core.IsMissing ? 0 : core.Stamp ^ ulong.MaxValue) => _core = core;

    /// <summary>Whether there is nothing to paint but the sign for a missing picture.</summary>
    public bool IsMissing => Stamp == 0;

    public static PictureFile Read(string name)
    {
        var path = System.IO.Path.Combine(Folder, name + ".svg");
        try
        {
            var text = ReadText(path);
            return new(path, FrameOf(text), StampOf(text));
        }
        catch (Exception exception) when (exception is IOException or FormatException)
        {
            Log.Error($"There is no picture '{name}': {exception.Message}");
            return new(path, MissingFrame, 0);
        }
    }

    /// <exception cref="FormatException">It is too long for a picture.</exception>
    public static byte[] ReadText(string path) => new FileInfo(path).Length <= MostBytes
        ? File.ReadAllBytes(path)
        : throw new FormatException($"The file is longer than {MostBytes / 1000} KB.");

    /// <summary>Identifies contents, and detects damaged ones.</summary>
    public static ulong StampOf(ReadOnlySpan<byte> content)
    {
        var stamp = 14695981039346656037; // FNV-1a
        foreach (var part in content)
            stamp = (stamp ^ part) * 1099511628211;
        return stamp;
    }

    /// <summary>The viewBox: the picture around its pivot, y down.</summary>
    public static SKRect FrameOf(ReadOnlySpan<byte> text)
    {
        Span<float> numbers = stackalloc float[4];
        var start = text.IndexOf("viewBox=\""u8) + "viewBox=\"".Length;
        var end = text[start..].IndexOf((byte)'"');
        var count = 0;
        foreach (var range in text.Slice(start, Math.Max(0, end)).Split((byte)' '))
        {
            if (count == numbers.Length || !float.TryParse(text[start..][range], CultureInfo.InvariantCulture, out numbers[count++]))
                break;
        }

        if (count != numbers.Length || numbers[2] <= 0 || numbers[3] <= 0)
            throw new FormatException("The viewBox is missing or has not four numbers.");
        if (!(numbers[2] * numbers[3] <= MostArea))
            throw new FormatException($"A picture of {numbers[2]} x {numbers[3]} is too large.");
        return SKRect.Create(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    /// <summary>The shape of the picture, white and a little larger: behind the picture it is a rim.</summary>
    public PictureFile AsRim() => new(this, SKRect.Inflate(Frame, RimWidth, RimWidth));

    /// <summary>Fills the pixels with the picture.</summary>
    public void Paint(SKPixmap pixels)
    {
        using var surface = SKSurface.Create(pixels);
        var canvas = surface.Canvas;
        canvas.Scale(pixels.Width / Frame.Width, pixels.Height / Frame.Height);
        if (_core != null)
        {
            PaintRim(canvas, canvas.TotalMatrix.ScaleX);
            return;
        }

        if (IsMissing)
        {
            PaintMissing(canvas);
            return;
        }

        // A picture stands for itself: it looks into no other files and calls no servers.
        SvgDocument.ResolveExternalImages = ExternalType.None;
        SvgDocument.ResolveExternalElements = ExternalType.None;
        try
        {
            using var svg = new SKSvg();
            canvas.DrawPicture(svg.FromSvg(ReadShapes()));
        }
        catch (Exception exception)
        {
            // Whatever the drawing does to the library that reads it, the game goes on.
            Log.Error($"{Path} can't be painted: {exception.Message}");
            PaintMissing(canvas);
        }
    }

    // Tags with their numbers, colours and ids. An address could only stand in a text or need one of its signs, which no shape does.
    private string ReadShapes()
    {
        var tags = XDocument.Parse(File.ReadAllText(Path!)).Root!;
        tags.DescendantNodes().Where(node => node is not XElement).Remove();
        tags.DescendantsAndSelf().Attributes()
            .Where(attribute => !attribute.IsNamespaceDeclaration && attribute.Value.AsSpan().ContainsAny(PartsOfAddresses)).Remove();
        return tags.ToString(SaveOptions.DisableFormatting);
    }

    // The shape, moved a little in all directions.
    private void PaintRim(SKCanvas canvas, float scale)
    {
        using var shape = new SKBitmap((int)MathF.Ceiling(_core!.Frame.Width * scale), (int)MathF.Ceiling(_core.Frame.Height * scale));
        using (var pixels = shape.PeekPixels())
            _core.Paint(pixels);

        using var image = SKImage.FromBitmap(shape);
        using var white = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn) };
        for (var step = 0; step < RimSteps; step++)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / RimSteps);
            var place = SKRect.Create(RimWidth * (1 + cos), RimWidth * (1 + sin), _core.Frame.Width, _core.Frame.Height);
            canvas.DrawImage(image, place, Painter.Smooth, white);
        }
    }

    // Loud while the game is made; a player rather sees nothing.
    private void PaintMissing(SKCanvas canvas)
    {
        if (!AppFolders.IsDevelopment)
            return;

        canvas.Clear(Color.Parse("#F0316B"));
        using var pen = new SKPaint { Color = Color.White, StrokeWidth = 12 };
        canvas.DrawLine(0, 0, Frame.Width, Frame.Height, pen);
        canvas.DrawLine(0, Frame.Height, Frame.Width, 0, pen);
    }
}
