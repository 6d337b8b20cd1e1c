namespace Sproutmere.Workbench;

/// <summary>Tells somebody in a line that what he asked for can't be had. It ends every command.</summary>
internal sealed class WrongInput(string reason) : Exception(reason)
{
    /// <summary>Whether a fault lies in what was asked for, not in the game: also a name that content doesn't have, or a file that can't be written.</summary>
    public static bool Is(Exception fault) => fault is WrongInput or IOException or UnauthorizedAccessException
        || fault is KeyNotFoundException && fault.Message.Contains("content/", StringComparison.Ordinal);
}
