using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>
/// Hears that the player logs out of Windows or shuts it down. Windows says so to each window, and ends the program as soon as that has
/// answered. SDL keeps it to itself.
/// </summary>
internal static unsafe partial class WindowsLogout
{
    private const int Listener = -4; // GWLP_WNDPROC
    private const uint SessionEnds = 0x16; // WM_ENDSESSION

    private static Action _leave = null!; // given before anyone listens
    private static nint _usualListener;

    /// <param name="leave">Must not return before everything is saved.</param>
    public static void Expect(SDL_Window* window, Action leave)
    {
        if (!OperatingSystem.IsWindows())
            return;

        _leave = leave;
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _usualListener = SetWindowLongPtrW(handle, Listener, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Listen);
    }

    [UnmanagedCallersOnly]
    private static nint Listen(nint window, uint message, nint isCertain, nint reason)
    {
        if (message == SessionEnds && isCertain != 0) // another program may have stopped it
            _leave();
        return CallWindowProcW(_usualListener, window, message, isCertain, reason);
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int place, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint listener, nint window, uint message, nint first, nint second);
}
