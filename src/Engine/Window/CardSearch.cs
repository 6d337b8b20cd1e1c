using SDL;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>
/// Remembers that a screen has no graphics card behind it, since looking for one loads a driver of 55 MB. Looks again after some days:
/// a card or its driver may have come.
/// </summary>
internal sealed unsafe class CardSearch(string file)
{
    private static readonly TimeSpan Rest = TimeSpan.FromDays(3);

    // One of these belongs to every card: the system's own drivers, those of one maker, and Linux within Windows.
    private static readonly string[] Devices = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>False where it is certain that there is none.</summary>
    public static bool MayFindOne => !OperatingSystem.IsLinux() || Devices.Any(Path.Exists);

    // Another screen, such as one far away, may be drawn in another way.
    private static string Screen => $"{SDL_GetCurrentVideoDriver()} {SDL_GetDisplayName(SDL_GetPrimaryDisplay())}";

    public bool IsWorthwhile
    {
        get
        {
            try
            {
                var age = DateTime.UtcNow - File.GetLastWriteTimeUtc(file); // that of no file is long ago
                return age < TimeSpan.Zero || age > Rest || File.ReadAllText(file) != Screen;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return true;
            }
        }
    }

    public void NoteNoCard()
    {
        try
        {
            File.WriteAllText(file, Screen);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The next start will look for a graphics card again: {exception.Message}");
        }
    }
}
