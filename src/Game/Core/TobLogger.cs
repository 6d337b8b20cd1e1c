using System.Runtime.CompilerServices;

namespace TobHelper;

/// <summary>Log entries that help to trace a fault on a player's computer: each names its place in the code.</summary>
public static class TobLogger
{
    public static void LogAlways(
        string message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        Log.Info($"{Place(member, file, line)}: {message}");

    public static void Exception(
        Exception exception, string message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        Log.Error($"{Place(member, file, line)}: {message}", exception);

    /// <summary>Context for all later entries: the level, the player's group.</summary>
    public static void SetCustomKey(string key, string value) => Log.Info($"{key} = {value}");

    private static string Place(string member, string file, int line) =>
        $"[{Path.GetFileNameWithoutExtension(file)}:{member}:{line}]";
}
