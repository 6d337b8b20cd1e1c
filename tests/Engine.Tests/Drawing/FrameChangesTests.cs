using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public sealed class FrameChangesTests : IDisposable
{
    private static readonly SKImageInfo Info = new(270, 480);
    private static readonly Viewport Viewport = new(Info.Width, Info.Height);

    private readonly Painter _painter = new();
    private readonly SKPictureRecorder _recorder = new();
    private readonly FrameChanges _changes = new();
    private readonly SKSurface _window = SKSurface.Create(Info);
    private readonly TextBlock _text = new() { Text = "1", Room = new(100, 900, 300, 100) };
    private Vector2 _coin = new(540, 960);
    private float _alpha = 1;
    private float _progress = 301;

    [Fact]
    public void DrawingOnlyWhatChangedGivesTheWholeFrame()
    {
        Assert.Equal(1, DrawFrame());
        for (var frame = 0; frame < 3; frame++)
            DrawFrame(); // until the text knows that it stands still
        Assert.Equal(0, DrawFrame());

        Action[] changes = [() => _coin.X += 31, () => _text.Text = "2345", () => _alpha = 0.5f, () => _progress += 1 /* a quarter of a pixel */, () => _text.Text = ""];
        foreach (var change in changes)
        {
            change();
            Assert.InRange(DrawFrame(), 0.001f, 0.3f);
        }
    }

    public void Dispose()
    {
        _painter.Dispose();
        _recorder.Dispose();
        _window.Dispose();
    }

    /// <returns>The share of the window that got new pixels.</returns>
    private float DrawFrame()
    {
        var isFirst = _painter.Statistics.Shapes == 0;
        var canvas = _recorder.BeginRecording(Info.Rect, useRTree: true);
        _changes.Begin(canvas);
        _painter.Begin(canvas, Viewport.ToPixels);
        _painter.DrawBox(Screen.Box, Color.White, Matrix3x2.Identity);
        _painter.Draw(Art.Get("icons/coin"), Matrix3x2.CreateTranslation(_coin));
        _painter.Draw(_text, Matrix3x2.Identity);
        _painter.Draw(Art.Get("ui/progress-green"), new Box(100, 500, _progress, 60), Matrix3x2.Identity);
        _painter.DrawBox(new(700, 300, 200, 200), Color.Parse("#3A1F2E").WithAlpha(_alpha), Matrix3x2.Identity, corner: 30);

        using var frame = _recorder.EndRecording();
        var areas = isFirst ? [Info.Rect] : _changes.Find(Info.Rect);
        foreach (var area in areas)
        {
            _window.Canvas.Save();
            _window.Canvas.ClipRect(area);
            _window.Canvas.DrawPicture(frame);
            _window.Canvas.Restore();
        }

        using var whole = SKSurface.Create(Info);
        whole.Canvas.DrawPicture(frame);
        Assert.Equal(PixelsOf(whole), PixelsOf(_window));
        return areas.Sum(area => (float)area.Width * area.Height) / (Info.Width * Info.Height);
    }

    private static byte[] PixelsOf(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }
}
