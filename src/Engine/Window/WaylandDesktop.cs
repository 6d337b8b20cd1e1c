using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Tells when a Wayland desktop has died. SDL doesn't always notice, and waits for its next answer for ever.</summary>
internal static unsafe partial class WaylandDesktop
{
    /// <param name="end">Called by another thread.</param>
    public static void ExpectDeath(Action end)
    {
        var connection = SDL_GetPointerProperty(SDL_GetGlobalProperties(), SDL_PROP_GLOBAL_VIDEO_WAYLAND_WL_DISPLAY_POINTER, 0);
        if (connection == 0)
            return; // another kind of desktop

        new Thread(() =>
        {
            var socket = new Socket { Number = wl_display_get_fd(connection) };
            while (poll(&socket, 1, Timeout.Infinite) < 1) { } // a signal interrupts it
            end();
        }) { IsBackground = true }.Start();
    }

    [LibraryImport("libwayland-client.so.0")]
    private static partial int wl_display_get_fd(nint connection);

    [LibraryImport("libc")]
    private static partial int poll(Socket* sockets, nuint count, int milliseconds);

    private struct Socket // pollfd. Without wishes it only tells that the other end has hung up
    {
        public int Number;
        public short Wishes;
        public short News;
    }
}
