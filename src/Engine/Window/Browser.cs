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
        var page = new Uri(address);
        if (!IsReadable(page))
            return false;
        if (OperatingSystem.IsWindows() && page.IsFile)
            return SDL_OpenURL(page.LocalPath); // it misreads letters such as %C3%BC
        if (!OperatingSystem.IsLinux())
            return SDL_OpenURL(page.AbsoluteUri);

        // The same as SDL does there, which doesn't wait for the answer. "env" looks for the program where the system has its own; we
        // would take one of that name out of the folder in which the game was started.
        try
        {
            using var search = Process.Start(new ProcessStartInfo("/usr/bin/env", ["xdg-open", page.AbsoluteUri]))!;
            var end = search.WaitForExitAsync();
            return await Task.WhenAny(end, Task.Delay(LongestSearch)) != end || search.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    // Whatever else has an address may be a program, which the system would start.
    private static bool IsReadable(Uri page) =>
        page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp || page.IsFile && Path.GetExtension(page.LocalPath) == ".html";
}
