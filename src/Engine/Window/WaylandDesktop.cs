using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Notices that a Wayland desktop has died. SDL could wait for its next answer for ever.</summary>
internal static partial class WaylandDesktop
{
    // None on other desktops.
    private static readonly nint Connection =
        SDL_GetPointerProperty(SDL_GetGlobalProperties(), SDL_PROP_GLOBAL_VIDEO_WAYLAND_WL_DISPLAY_POINTER, 0);

    public static bool HasDied => Connection != 0 && wl_display_flush(Connection) < 0 && wl_display_get_error(Connection) != 0;

    [LibraryImport("libwayland-client.so.0")]
    private static partial int wl_display_flush(nint connection);

    [LibraryImport("libwayland-client.so.0")]
    private static partial int wl_display_get_error(nint connection);
}
