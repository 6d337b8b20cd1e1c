using System.Diagnostics;
using SkiaSharp;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Desktop;

/// <summary>What the window shows: a landscape, and in its middle the game as soon as that is ready.</summary>
public sealed class GameView : IFrames
{
    private static readonly TimeSpan HeadStart = TimeSpan.FromSeconds(1); // at most

    private readonly Landscape _landscape = new();
    private readonly Input _earlyInput = new();
    private readonly List<WindowNews> _earlyNews = [];
    private readonly Painter _painter = new() { IsInTime = true };
    private readonly Task<GameLoop> _starting;
    private GameLoop _game;
    private bool _isSeen;
    private bool _hasMenu;

    /// <param name="begin">Makes the game, while the window opens.</param>
    public GameView(Func<GameLoop> begin) => _starting = Task.Run(() =>
    {
        Task.Run(TextBlock.Rehearse);
        var game = begin();
        var scenes = 0;
        game.SceneOpened += _ => scenes++;

        // Nothing moves in the first scene at first, and its frames take long, so the window and the frames don't wait for each other.
        var pause = new SpinWait();
        for (var waited = Stopwatch.StartNew(); scenes < 2 && waited.Elapsed < HeadStart; pause.SpinOnce())
            game.Step(0);

        return game;
    });

    public Input Input => _game?.Input ?? _earlyInput;

    public void Step(double seconds)
    {
        // The first frame never waits for the game, however quick that was.
        if (_game == null && _isSeen && _starting.IsCompleted)
        {
            _game = _starting.GetAwaiter().GetResult();
            _game.Speaker.Open();
            _earlyNews.ForEach(_game.Hear); // a player who has left already is not to hear loud music
        }

        _game?.Step(seconds);
    }

    public void Draw(SKCanvas canvas, Viewport viewport)
    {
        _landscape.Draw(canvas, viewport);
        if (!_isSeen)
        {
            _isSeen = true;
            return;
        }

        // The graphics card gets the pictures of the game while that still begins.
        var toPixels = viewport.ToPixels;
        _painter.Begin(canvas, toPixels);
        if (_game == null)
            return;

        Surroundings.Draw(_painter, viewport.Whole, _game.Time.UnscaledSeconds);

        // Things wait beside the screen until they slide in, so only the screen itself may show them.
        var size = Screen.Size * viewport.PixelsPerUnit;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(SKRect.Create(toPixels.M31, toPixels.M32 - size.Y, size.X, size.Y));
        _game.Display.Draw(_painter, toPixels);
        canvas.Restore();
        if (!_hasMenu && _game.Scene.Name == $"{Scenes.MainMenu}")
        {
            _hasMenu = true;
            Log.Reached("Menu");
        }
    }

    public void Hear(WindowNews news)
    {
        if (_game == null)
            _earlyNews.Add(news);
        else
            _game.Hear(news);
        if (news == WindowNews.Closing && _starting.IsCompletedSuccessfully) // before that there is nothing to lose
            _starting.Result.Dispose();
    }
}
