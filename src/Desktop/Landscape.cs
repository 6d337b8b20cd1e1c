using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Desktop;

/// <summary>
/// Sky and hills over the whole window, to be seen beside the game. They are those of its first scene, but painted by hand, since
/// reading the art would take longer than opening the window.
/// </summary>
public sealed class Landscape
{
    private const int Side = 1080; // pixels

    // From the back to the front, on the game's screen with y down.
    private static readonly (string Shape, uint Top, uint Bottom)[] Layers =
    [
        ("M0 0H1080V1000H0Z", 0xFF48B9F5, 0xFFC9F1FF),
        ("M0 800C120 690 260 700 380 770C520 660 700 650 820 750C920 690 1010 700 1080 740V1200H0Z", 0xFF7CCFA6, 0xFF7CCFA6),
        ("M0 900C200 780 420 800 560 860C740 780 940 790 1080 880V1300H0Z", 0xFF8FD65A, 0xFF6DBB45),
        ("M0 1000C260 900 820 900 1080 1000V1920H0Z", 0xFFBDE668, 0xFF86C43E),
    ];

    private readonly Task<SKImage> _painting = Task.Run(Paint); // while the window opens

    public void Draw(SKCanvas canvas, Viewport viewport)
    {
        var window = SKRect.Create(viewport.PixelWidth, viewport.PixelHeight);
        canvas.DrawImage(_painting.Result, window, new SKSamplingOptions(SKFilterMode.Linear));
    }

    private static SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        surface.Canvas.Scale(Side / Screen.Width, Side / Screen.Height);
        foreach (var (shape, top, bottom) in Layers)
        {
            using var path = SKPath.ParseSvgPathData(shape);
            using var shader = SKShader.CreateLinearGradient(
                new(0, path.Bounds.Top), new(0, path.Bounds.Bottom), [new SKColor(top), new SKColor(bottom)], SKShaderTileMode.Clamp);
            paint.Shader = shader;
            surface.Canvas.DrawPath(path, paint);
        }

        return surface.Snapshot();
    }
}
