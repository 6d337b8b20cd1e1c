using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Where the window stands on the desktop and how large it is, kept in a file from one start to the next.</summary>
internal sealed unsafe class WindowPlace(string file)
{
    private const float RoomyHeight = 0.9f; // of the desktop's: leaves room for the title bar
    private const int LeastWidth = 270;
    private const int LeastHeight = 480;
    private const ulong Filling = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN;

    private SDL_Rect _area; // without the title bar; that of the plain window also while it fills the screen
    private ulong _filling; // maximised or full screen
    private int _top; // of the desktop

    /// <summary>Makes the window, still hidden, as the player left it. Null when the system can't make it.</summary>
    public SDL_Window* Open(string title, ulong flags = 0)
    {
        SDL_Rect desktop;
        if (TryLoad())
        {
            fixed (SDL_Rect* area = &_area)
                SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(area), &desktop);
        }
        else
        {
            SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &desktop);
            _area.h = (int)(desktop.h * RoomyHeight) / 16 * 16;
            _area.w = _area.h / 16 * 9; // the game's screen fits without a rest
            _area.x = desktop.x + (desktop.w - _area.w) / 2;
            _area.y = desktop.y + (desktop.h - _area.h) / 2;
        }

        // The screen it stood on may be gone or smaller now.
        if (_area.y < desktop.y || _area.y + _area.h > desktop.y + desktop.h)
            _area.h = Math.Min(_area.h, (int)(desktop.h * RoomyHeight));
        _area.w = Math.Min(Math.Max(_area.w, LeastWidth), desktop.w);
        _area.h = Math.Min(Math.Max(_area.h, LeastHeight), desktop.h);
        _area.x = Math.Clamp(_area.x, desktop.x, desktop.x + desktop.w - _area.w);
        _area.y = Math.Clamp(_area.y, desktop.y, desktop.y + desktop.h - _area.h);
        _top = desktop.y;

        flags |= _filling | SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WINDOW_HIDDEN;
        var window = SDL_CreateWindow(title, _area.w, _area.h, (SDL_WindowFlags)flags);
        if (window == null)
            return null;

        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        SDL_SetWindowPosition(window, _area.x, _area.y);
        return window;
    }

    /// <summary>To be called when the window has just been shown: only now it is known how much room its title bar takes.</summary>
    public void Settle(SDL_Window* window)
    {
        if (_filling != 0)
            return;

        SDL_SyncWindow(window);
        int titleBar;
        SDL_GetWindowBordersSize(window, &titleBar, null, null, null);
        SDL_SetWindowPosition(window, _area.x, Math.Max(_area.y, _top + titleBar)); // a title bar above the screen can't be reached
    }

    /// <summary>To be called whenever the window was moved or has another size.</summary>
    public void Note(SDL_Window* window)
    {
        var flags = (ulong)SDL_GetWindowFlags(window);
        if ((flags & SDL_WINDOW_MINIMIZED) != 0)
            return;

        _filling = flags & Filling;
        if (_filling != 0)
            return;

        fixed (SDL_Rect* area = &_area)
        {
            SDL_GetWindowPosition(window, &area->x, &area->y);
            SDL_GetWindowSize(window, &area->w, &area->h);
        }
    }

    public void Save()
    {
        try
        {
            File.WriteAllText(file, FormattableString.Invariant($"[{_area.x}, {_area.y}, {_area.w}, {_area.h}, {_filling}]"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The place of the window can't be kept: {exception.Message}");
        }
    }

    // Five numbers, read by hand: a JSON reader would take longer to load than the window to open.
    private bool TryLoad()
    {
        var numbers = new int[5];
        try
        {
            var parts = File.Exists(file) ? File.ReadAllText(file).Trim('[', ']', ' ', '\n').Split(',') : [];
            if (parts.Length != numbers.Length)
                return false;

            for (var i = 0; i < numbers.Length; i++)
                numbers[i] = int.Parse(parts[i], CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            Log.Warning($"The window opens in its first place: {exception.Message}");
            return false;
        }

        _area = new() { x = numbers[0], y = numbers[1], w = numbers[2], h = numbers[3] };
        _filling = (ulong)numbers[4] & Filling;
        return _area is { w: > 0, h: > 0 };
    }
}
