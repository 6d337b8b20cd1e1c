using System.ComponentModel;
using System.Diagnostics;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>The program with which the player reads pages.</summary>
internal static class Browser
{
    private static readonly TimeSpan LongestSearch = TimeSpan.FromSeconds(5); // some systems only answer when the page is closed

    public static async Task Open(OutsidePage page) => page.Answer(await TryOpen(page.Address));

    private static async Task<bool> TryOpen(string address)
    {
        var page = new Uri(address).AbsoluteUri;
        if (!OperatingSystem.IsLinux())
            return SDL_OpenURL(page);

        // The same as SDL does there, which doesn't wait for the answer.
        try
        {
            using var search = Process.Start(new ProcessStartInfo("xdg-open", [page]));
            var end = search.WaitForExitAsync();
            return await Task.WhenAny(end, Task.Delay(LongestSearch)) != end || search.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
