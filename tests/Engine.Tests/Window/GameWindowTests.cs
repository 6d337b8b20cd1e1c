using System.Numerics;
using SDL;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

/// <summary>A real window on a desktop that nobody sees.</summary>
public sealed unsafe class GameWindowTests : IFrames, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;
    private readonly GameWindow _window;
    private readonly Painter _painter = new();
    private readonly List<WindowNews> _news = [];
    private readonly List<SKColor> _colors = [];
    private Viewport _viewport;
    private Action<int> _inFrame;

    public GameWindowTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen");
        _window = new("Test", _folder) { Frames = this };
    }

    public Input Input { get; } = new();

    [Fact]
    public void ADragThatEndsOutsideArrivesInScreenUnits()
    {
        var drag = new List<Vector2>();
        _inFrame = frame =>
        {
            if (frame == 1)
            {
                Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 0, 0);
                Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, -_viewport.PixelWidth, _viewport.PixelHeight);
            }

            if (Input.IsPressed || Input.IsReleased)
                drag.Add(Input.Pointer);
            if (frame == 4)
                _window.Close();
        };
        _window.Run();

        Assert.Equal([_viewport.ToUnits(Vector2.Zero), _viewport.ToUnits(new(-_viewport.PixelWidth, _viewport.PixelHeight))], drag);
        Assert.Equal(WindowNews.Closing, _news[^1]);
    }

    [Theory]
    [InlineData(1, "press 2, release 3")]
    [InlineData(3, "press 2, release 2, press 3, release 3, press 4, release 5")] // as a slow computer gets them from a quick hand
    public void ClicksThatAreQuickerThanPicturesDontPileUp(int clicks, string expected)
    {
        var heard = new List<string>();
        _inFrame = frame =>
        {
            for (var i = 0; frame == 1 && i < clicks; i++)
            {
                Input.Press();
                Input.Release();
            }

            if (Input.IsPressed || Input.IsReleased)
                heard.Add($"{(Input.IsPressed ? "press" : "release")} {frame}");
            if (frame == 7)
                _window.Close();
        };
        _window.Run();

        Assert.Equal(expected, string.Join(", ", heard));
    }

    [Fact]
    public void PicturesSurviveALostGraphicsCard()
    {
        _inFrame = frame =>
        {
            if (frame == 1)
                _window.RenewSurface();
            if (frame == 2)
                _window.Close();
        };
        _window.Run();

        Assert.Equal(3, _colors.Count);
        Assert.NotEqual(SKColors.Black, _colors[0]);
        Assert.All(_colors, color => Assert.Equal(_colors[0], color));
    }

    [Fact]
    public void TheScreenStaysOnWhileSomebodyPlays()
    {
        var maySleep = new List<bool>();
        _inFrame = frame =>
        {
            maySleep.Add(SDL3.SDL_ScreenSaverEnabled());
            if (frame is 1 or 2)
                Push(frame == 1 ? SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST : SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, 0, 0);
            if (frame == 4)
                _window.Close();
        };
        _window.Run();

        Assert.Equal([true, false, true, false, false], maySleep);
    }

    [Theory]
    [InlineData("rotten")]
    [InlineData("[0, 0, 1, 1, 0]")]
    [InlineData("[99999999999, 0, 800, 600, 0]")]
    [InlineData("[690, 60, 540, 960, 0]")] // from a larger screen
    [InlineData("[690, -1000, 540, 960, 0]")] // which stood above this one
    public void TheWindowIsOfUseWhateverItsFileSays(string place)
    {
        File.WriteAllText(Path.Combine(_folder, "window.json"), place);
        using var window = new GameWindow("Test", _folder) { Frames = this };
        _inFrame = _ => window.Close();
        window.Run();

        SDL_Rect desktop;
        SDL3.SDL_GetDisplayUsableBounds(SDL3.SDL_GetPrimaryDisplay(), &desktop);
        Assert.True(_viewport is { PixelWidth: >= 270, PixelHeight: >= 480 });
        Assert.True(_viewport.PixelHeight < desktop.h); // there is room for the title bar
    }

    [Fact]
    public void AGraphicsCardIsLookedForAgainAfterSomeDaysAndOnAnotherScreen()
    {
        var file = Path.Combine(_folder, "card");
        var search = new CardSearch(file);
        Assert.True(search.IsWorthwhile);

        search.NoteNoCard();
        Assert.False(search.IsWorthwhile);

        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-4));
        Assert.True(search.IsWorthwhile);

        File.WriteAllText(file, "another screen");
        Assert.True(search.IsWorthwhile);
    }

    void IFrames.Step(double seconds)
    {
        Input.NextFrame();
        _inFrame(_colors.Count);
    }

    void IFrames.Draw(SKCanvas canvas, Viewport viewport)
    {
        _viewport = viewport;
        var info = new SKImageInfo(viewport.PixelWidth, viewport.PixelHeight);
        using var surface = canvas.Context == null ? SKSurface.Create(info) : SKSurface.Create(canvas.Context, budgeted: true, info);
        surface.Canvas.Clear(SKColors.Black);
        _painter.Begin(surface.Canvas, viewport.ToPixels);
        _painter.Draw(Art.Get("icons/coin"), Matrix3x2.CreateTranslation(Screen.Centre), default);
        using var drawn = surface.Snapshot().ToRasterImage();
        using var pixels = drawn.PeekPixels();
        _colors.Add(pixels.GetPixelColor(viewport.PixelWidth / 2, viewport.PixelHeight / 2));
    }

    void IFrames.Hear(WindowNews news) => _news.Add(news);

    public void Dispose()
    {
        _window.Dispose();
        _painter.Dispose();
        Directory.Delete(_folder, true);
    }

    private static void Push(SDL_EventType type, float x, float y)
    {
        var happened = new SDL_Event { button = new() { type = type, button = (byte)SDLButton.SDL_BUTTON_LEFT, x = x, y = y } };
        SDL3.SDL_PushEvent(&happened);
    }
}
