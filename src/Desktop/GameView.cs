using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Desktop;

/// <summary>What the window shows: a landscape, and in its middle the game as soon as that is ready.</summary>
public sealed class GameView(Task<GameLoop> starting) : IFrames
{
    private readonly Landscape _landscape = new();
    private readonly Input _earlyInput = new();
    private Painter _painter;
    private GameLoop _game;
    private bool _isSeen;

    public Input Input => _game?.Input ?? _earlyInput;

    public void Step(double seconds)
    {
        // The first frame never waits for the game, however quick that was.
        if (_game == null && _isSeen && starting.IsCompleted)
        {
            _game = starting.GetAwaiter().GetResult();
            _painter = new() { IsInTime = true };
            _game.Speaker.Open();
        }

        _game?.Step(seconds);
    }

    public void Draw(SKCanvas canvas, Viewport viewport)
    {
        _landscape.Draw(canvas, viewport);
        _isSeen = true;
        if (_game == null)
            return;

        var toPixels = viewport.ToPixels;
        _painter.Begin(canvas, toPixels);
        Surroundings.Draw(_painter, viewport.Whole, _game.Time.UnscaledSeconds);

        // Things wait beside the screen until they slide in, so only the screen itself may show them.
        var size = Screen.Size * viewport.PixelsPerUnit;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(SKRect.Create(toPixels.M31, toPixels.M32 - size.Y, size.X, size.Y));
        _game.Display.Draw(_painter, toPixels);
        canvas.Restore();
    }

    public void Hear(WindowNews news)
    {
        _game?.Hear(news);
        if (news == WindowNews.Closing)
            _game?.Dispose();
    }
}
