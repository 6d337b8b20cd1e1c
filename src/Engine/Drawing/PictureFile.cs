using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Sproutmere.Engine;

/// <summary>The drawing behind a picture: what its file says at first sight, and how it becomes pixels.</summary>
internal sealed partial record PictureFile(string Path, SKRect Frame, ulong Stamp)
{
    private static readonly SKRect MissingFrame = new(-64, -64, 64, 64);

    public static string Folder { get; } = System.IO.Path.Combine(AppFolders.Content, "art");

    /// <summary>Whether there is nothing to paint but the sign for a missing picture.</summary>
    public bool IsMissing => Stamp == 0;

    public static PictureFile Read(string name)
    {
        var path = System.IO.Path.Combine(Folder, name + ".svg");
        try
        {
            var text = File.ReadAllBytes(path);
            return new(path, FrameOf(text), StampOf(text));
        }
        catch (Exception exception) when (exception is IOException or FormatException)
        {
            Log.Error($"There is no picture '{name}': {exception.Message}");
            return new(path, MissingFrame, 0);
        }
    }

    /// <summary>Tells contents apart, and damaged ones from whole ones.</summary>
    public static ulong StampOf(ReadOnlySpan<byte> content)
    {
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(content, hash);
        return BinaryPrimitives.ReadUInt64LittleEndian(hash);
    }

    /// <summary>The viewBox: the picture around its pivot, y down.</summary>
    public static SKRect FrameOf(ReadOnlySpan<byte> text)
    {
        // It stands in the first tag; no need to read all the shapes for it.
        var head = Encoding.UTF8.GetString(text[..Math.Min(text.Length, 1000)]);
        var numbers = ViewBox().Match(head);
        if (!numbers.Success)
            throw new FormatException("The svg tag has no viewBox of four numbers.");

        float Number(int index) => float.Parse(numbers.Groups[index].ValueSpan, CultureInfo.InvariantCulture);
        return SKRect.Create(Number(1), Number(2), Number(3), Number(4));
    }

    /// <summary>Fills the pixels with the picture.</summary>
    public void Paint(SKPixmap pixels)
    {
        using var surface = SKSurface.Create(pixels);
        var canvas = surface.Canvas;
        canvas.Scale(pixels.Width / Frame.Width, pixels.Height / Frame.Height);
        if (IsMissing)
        {
            PaintMissing(canvas);
            return;
        }

        try
        {
            using var svg = new SKSvg();
            canvas.DrawPicture(svg.FromSvg(File.ReadAllText(Path)));
        }
        catch (Exception exception) when (exception is IOException or XmlException)
        {
            Log.Error($"{Path} can't be painted: {exception.Message}");
            PaintMissing(canvas);
        }
    }

    // Loud while the game is made; a player rather sees nothing.
    private void PaintMissing(SKCanvas canvas)
    {
#if DEBUG
        canvas.Clear(Color.Parse("#F0316B"));
        using var pen = new SKPaint { Color = Color.White, StrokeWidth = 12 };
        canvas.DrawLine(0, 0, Frame.Width, Frame.Height, pen);
        canvas.DrawLine(0, Frame.Height, Frame.Width, 0, pen);
#endif
    }

    [GeneratedRegex(@"<svg[^>]*\sviewBox=""\s*(-?[\d.]+)[\s,]+(-?[\d.]+)[\s,]+([\d.]+)[\s,]+([\d.]+)\s*""")]
    private static partial Regex ViewBox();
}
