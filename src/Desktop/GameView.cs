using SkiaSharp;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Desktop;

/// <summary>What the window shows: a landscape, and in its middle the game as soon as that is ready.</summary>
public sealed class GameView : IFrames
{
    private const float WholeSeconds = 0.5f; // after a scene has opened, in which its frames rather come late than half drawn

    private readonly Landscape _landscape;
    private readonly Input _earlyInput = new();
    private readonly List<WindowNews> _earlyNews = [];
    private readonly Painter _painter;
    private readonly Func<GameLoop> _begin;
    private readonly Task<GameLoop> _starting;
    private GameLoop _game;
    private bool _isSeen;
    private bool _isHeard;
    private bool _hasMenu;
    private Scene _scene;
    private double _sceneSince;

    /// <param name="begin">Makes the game, while the window opens.</param>
    public GameView(Func<GameLoop> begin)
    {
        _begin = begin;
        _starting = Task.Run(() =>
        {
            Task.Run(TextBlock.Rehearse);
            return Begin();
        });

        // These load the drawing library, which must not hold up the game.
        _landscape = new();
        _painter = new() { IsInTime = true };
    }

    public Input Input => _game?.Input ?? _earlyInput;

    public void Step(double seconds)
    {
        // The first thing that a player sees is the title, so the window opens with that, however slow the computer is.
        if (_game == null)
        {
            _game = _starting.GetAwaiter().GetResult();
            _earlyNews.ForEach(_game.Hear); // a player who has left already is not to hear loud music
            Art.Prepare(_game.Scene.Objects);
            return; // its first step is done
        }

        // Looking for a sound device takes longer than a frame.
        if (_isSeen && !_isHeard)
        {
            _game.Speaker.Open();
            _isHeard = true;
        }

        _game.Step(seconds);
        if (_game.HasToBeginAnew)
        {
            var isInBackground = _game.IsInBackground;
            _game.Dispose();
            _game = Begin();
            _isHeard = false;
            if (isInBackground)
                _game.Hear(WindowNews.FocusLost); // or it would be loud beside whatever the player does
        }
    }

    public void Draw(SKCanvas canvas, Viewport viewport)
    {
        _landscape.Draw(canvas, viewport);
        _isSeen = true;
        if (_scene != _game.Scene)
            (_scene, _sceneSince) = (_game.Scene, _game.Time.UnscaledSeconds);
        _painter.IsInTime = _game.Time.UnscaledSeconds > _sceneSince + WholeSeconds;

        var toPixels = viewport.ToPixels;
        _painter.Begin(canvas, toPixels);
        Surroundings.Draw(_painter, viewport.Whole, _game.Display.Sky, _game.Time.UnscaledSeconds);

        // Things wait beside the screen until they slide in, so only the screen itself may show them.
        var size = Screen.Size * viewport.PixelsPerUnit;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(SKRect.Create(toPixels.M31, toPixels.M32 - size.Y, size.X, size.Y));
        _game.Display.Draw(_painter, toPixels);
        canvas.Restore();
        if (!_hasMenu && _game.Scene.Name == nameof(Scenes.MainMenu))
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
            (_game ?? _starting.Result).Dispose();
    }

    private GameLoop Begin()
    {
        var game = _begin();
        game.Step(0); // the title stands before anyone looks
        return game;
    }
}
