using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>The game's window on the desktop: runs frames in it until the player closes it.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const double FramesPerSecond = 60;
    private const double FramesPerSecondInBackground = 20; // below 15 the game would slow down
    private const double SecondsAwake = 600; // a fight can take minutes in which there is nothing to press
    private const double FastestScreen = 118; // frames a second; of a quicker screen, every second or third refresh is used
    private const int MostSecondsToEnd = 10; // with everything saved

    private readonly WindowPlace _place;
    private readonly SDL_Window* _window;
    private readonly WindowInput _input;
    private readonly MemoryWatch _memory = new();
    private readonly GCHandle _handle;
    private WindowSurface _surface;
    private WindowIcon? _icon;
    private double _frameStart; // seconds
    private double _lastTouch; // seconds
    private bool _isInBackground; // a window that only just opens is not, though it may get the focus later
    private bool _isClosing;
    private bool _hasLeft;

    public required IFrames Frames { get; init; }

    /// <summary>The picture for the title bar, by its name in the art.</summary>
    public string? Icon { get; init; }

    /// <exception cref="NoDisplayException">There is no desktop to open a window on.</exception>
    public GameWindow(string title, string dataFolder)
    {
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8); // the click that brings the window to the front is meant for what it hits
        SDL_SetAppMetadata(title, null, title.ToLowerInvariant());
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException(SDL_GetError()!);

        _place = new(Path.Combine(dataFolder, "window.json"));
        var search = new CardSearch(Path.Combine(dataFolder, "no-card"));
        if (CardSearch.MayFindOne && search.IsWorthwhile)
        {
            GlSurface.Prepare();
            _window = _place.Open(title, SDL_WINDOW_OPENGL);
            if (_window == null)
                Log.Warning($"There is no OpenGL: {SDL_GetError()}");
        }

        if (_window == null)
            _window = _place.Open(title);

        Art.Density = MathF.Round(Viewport.PixelsPerUnit, 3); // so that pictures can be painted before the first is drawn
        _surface = WindowSurface.Open(_window);
        if (GlSurface.WasPretended)
            search.NoteNoCard();
        _input = new(_window);

        _handle = GCHandle.Alloc(this);
        SDL_AddEventWatch(&RunWhileResizing, GCHandle.ToIntPtr(_handle));
        WindowsLogout.Expect(_window, () =>
        {
            Leave();
            Close(); // a minimised window sleeps until something happens
        });
        WaylandDesktop.ExpectDeath(EndWithDesktop);
    }

    private bool IsMinimised => Has(SDL_WINDOW_MINIMIZED);

    private Viewport Viewport
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return new(width, height);
        }
    }

    /// <summary>Returns when the window is closed.</summary>
    public void Run()
    {
        var seconds = 0.0;
        while (TakeEvents())
        {
            KeepScreenOn();
            if (IsMinimised)
            {
                SDL_WaitEvent(null);
                continue;
            }

            if (_memory.HasBecomeLow())
                Frames.Hear(WindowNews.MemoryLow);
            RunFrame(seconds);
            seconds = WaitForNextFrame();
        }

        if (OperatingSystem.IsWindows())
            SDL_HideWindow(_window); // saving can take seconds there, if another program holds the file
        if (!_hasLeft)
            Leave();
    }

    /// <summary>Ends <see cref="Run"/> after the present frame. Any thread may call it.</summary>
    public void Close()
    {
        var quit = new SDL_Event { type = (uint)SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    /// <summary>Tells the player what went wrong, even without an open window, and waits until the message is closed.</summary>
    public static void ShowProblem(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public void Dispose()
    {
        SDL_RemoveEventWatch(&RunWhileResizing, GCHandle.ToIntPtr(_handle));
        _handle.Free();
        _surface.Dispose();
        // The window goes with the process. Taking it down first can fail on X11, when the window manager is quicker.
    }

    private bool Has(ulong flag) => ((ulong)SDL_GetWindowFlags(_window) & flag) != 0;

    private double WaitForNextFrame()
    {
        var framesPerSecond =
            _isInBackground ? FramesPerSecondInBackground :
            _surface.IsPacedByScreen ? FastestScreen :
            FramesPerSecond;

        // A frame starts when it is due, not when the thread wakes up: so the steps are even.
        var now = SDL_GetTicksNS() / 1e9;
        var start = Math.Max(now, _frameStart + 1 / framesPerSecond);
        SDL_DelayNS((ulong)((start - now) * 1e9));
        var seconds = start - _frameStart;
        _frameStart = start;
        return seconds;
    }

    private void KeepScreenOn()
    {
        var isPlayed = !_isInBackground && !Has(SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED) && _frameStart < _lastTouch + SecondsAwake;
        if (isPlayed != SDL_ScreenSaverEnabled())
            return;

        if (isPlayed)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    private void Leave()
    {
        _isClosing = _hasLeft = true;
        Frames.Hear(WindowNews.Closing);
        _place.Save();
    }

    // SDL can hold the frame loop for ever then.
    private void EndWithDesktop()
    {
        Close();
        Thread.Sleep(MostSecondsToEnd * 1000);
        if (!_hasLeft)
            Leave();
        Environment.Exit(1);
    }

    private bool TakeEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened) && !_hasLeft)
            Take(happened);
        return !_isClosing;
    }

    private void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EVENT_QUIT:
                _isClosing = true;
                break;
            case SDL_EVENT_WINDOW_MINIMIZED:
                Frames.Hear(WindowNews.Minimised);
                break;
            case SDL_EVENT_WINDOW_RESTORED:
                Frames.Hear(WindowNews.Restored);
                break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                _isInBackground = true;
                Frames.Hear(WindowNews.FocusLost);
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED:
                _isInBackground = false;
                Frames.Hear(WindowNews.FocusGained);
                break;
            case SDL_EVENT_WINDOW_MOVED or SDL_EVENT_WINDOW_RESIZED:
                _place.Note(_window);
                break;
            case SDL_EVENT_KEY_DOWN when IsForFullScreen(happened.key):
                SDL_SetWindowFullscreen(_window, !Has(SDL_WINDOW_FULLSCREEN));
                return;
        }

        if (happened.Type is >= SDL_EVENT_KEY_DOWN and <= SDL_EVENT_MOUSE_WHEEL)
            _lastTouch = _frameStart;
        _input.Take(happened, Viewport, Frames.Input);
    }

    private static bool IsForFullScreen(in SDL_KeyboardEvent pressed) =>
        !pressed.repeat && (pressed.key == SDL_Keycode.SDLK_F11
            || pressed.key == SDL_Keycode.SDLK_RETURN && (pressed.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    private void RunFrame(double seconds)
    {
        var viewport = Viewport;
        if (Frames.Input.IsBehind) // or a slow computer would go on clicking long after the player has stopped
            Frames.Step(seconds /= 2);
        Frames.Step(seconds);
        _isClosing |= Frames.Input.IsLeaving;

        var canvas = _surface.Canvas(viewport.PixelWidth, viewport.PixelHeight);
        var clean = canvas.Save();
        Frames.Draw(canvas, viewport);
        canvas.RestoreToCount(clean);
        if (Has(SDL_WINDOW_HIDDEN))
            ShowFirst();
        else
            _surface.Show();
        _input.ShowWishes(viewport, Frames.Input); // last, since the first picture doesn't wait for the pointer's
        _icon?.ShowOnce(_window);
        if (_surface.IsLost)
            RenewSurface();
    }

    // A window that opens before it has a picture would flash.
    private void ShowFirst()
    {
        SDL_ShowWindow(_window);
        _surface.Show();
        _place.Settle(_window);
        Log.Reached("First frame");
        if (Icon != null && !OperatingSystem.IsWindows()) // which takes that of the program's file, in each size
            _icon = new(Icon); // painted by a worker: the player sees the game first
    }

    internal void RenewSurface()
    {
        Log.Warning("The graphics card was reset.");
        _surface.Dispose();
        _surface = WindowSurface.Open(_window);
    }

    // Some systems hold the loop up while the player drags an edge of the window. The frames then run from here.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool RunWhileResizing(nint handle, SDL_Event* happened)
    {
        if (happened->Type == SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 != 0)
        {
            var window = (GameWindow)GCHandle.FromIntPtr(handle).Target!;
            window.RunFrame(window.WaitForNextFrame());
        }

        return true;
    }
}
