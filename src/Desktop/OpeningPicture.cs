using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Desktop;

/// <summary>
/// Sky and fields, there at once while the game still loads. The same hills as in the game's first scene, so that one grows
/// out of the other; painted by hand, since reading the art takes longer than all else here.
/// </summary>
public sealed class OpeningPicture : IFrames
{
    // Each shape reaches down to the next one. The game's screen, y down.
    private static readonly (string Shape, uint Top, uint Bottom)[] Layers =
    [
        ("M0 0H1080V1000H0Z", 0xFF48B9F5, 0xFFC9F1FF),
        ("M0 800C120 690 260 700 380 770C520 660 700 650 820 750C920 690 1010 700 1080 740V1200H0Z", 0xFF7CCFA6, 0xFF7CCFA6),
        ("M0 900C200 780 420 800 560 860C740 780 940 790 1080 880V1300H0Z", 0xFF8FD65A, 0xFF6DBB45),
        ("M0 1000C260 900 820 900 1080 1000V1920H0Z", 0xFFBDE668, 0xFF86C43E),
    ];

    public Input Input { get; } = new();

    public void Step(double seconds) => Input.NextFrame();

    public void Draw(SKCanvas canvas, Viewport viewport)
    {
        canvas.Save();
        canvas.Scale(viewport.PixelWidth / Screen.Width, viewport.PixelHeight / Screen.Height);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        foreach (var (shape, top, bottom) in Layers)
        {
            using var path = SKPath.ParseSvgPathData(shape);
            var bounds = path.Bounds;
            using var colors = SKShader.CreateLinearGradient(
                new(0, bounds.Top), new(0, bounds.Bottom), [new SKColor(top), new SKColor(bottom)], SKShaderTileMode.Clamp);
            paint.Shader = colors;
            canvas.DrawPath(path, paint);
        }

        canvas.Restore();
    }

    public void Hear(WindowNews news)
    {
    }
}
