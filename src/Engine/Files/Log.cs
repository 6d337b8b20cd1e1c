using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Sproutmere.Engine;

/// <summary>
/// What the game has to report, a line each: in a file once its folder is known, and on the console. There, tools and a published game
/// only tell what went wrong.
/// </summary>
public static class Log
{
    private const string InfoLevel = "info   ";
    private const int MostLetters = 10_000; // of a report, with its exception

    private static LogFile? _file;

    /// <summary>An error was written, by any thread.</summary>
    public static event Action<string>? Failed;

    /// <summary>The console hears everything, not only what went wrong.</summary>
    public static bool IsTalkative { get; set; } =
#if DEBUG
        true;
#else
        false;
#endif

    /// <summary>From now on lines go to "sproutmere.log" in this folder. Null closes the file.</summary>
    public static void KeepIn(string? folder) =>
        Interlocked.Exchange(ref _file, folder == null ? null : new(Path.Combine(folder, "sproutmere.log")))?.Dispose();

    public static void Info(string text) => Write(InfoLevel, text);

    /// <summary>Reports how long after the start of the program something was reached.</summary>
    public static void Reached(string what) =>
        Info($"{what} after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");

    public static void Warning(string text) => Write("warning", text);

    public static void Error(string text, Exception? exception = null)
    {
        Write("error  ", exception == null ? text : $"{text}{Environment.NewLine}{exception}");
        Failed?.Invoke(text);
    }

    private static void Write(string level, string text)
    {
        // The real time, also while the game's own clock is set to another day. Some languages count other years.
        var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {level} {Clean(text)}");
        if (IsTalkative || level != InfoLevel)
            Tell(line);
        _file?.Write(line);
    }

    private static void Tell(string line)
    {
        try
        {
            Console.Error.WriteLine(line); // the normal output belongs to the results of the tools
        }
        catch (Exception exception) when (exception is IOException or InvalidOperationException)
        {
            // It goes to a file on a full disk, or to a test that is over.
        }
    }

    // Reports contain what servers, files and other players say. That must not look like a report itself, command the console or fill
    // the disk.
    private static string Clean(string text)
    {
        var clean = new StringBuilder();
        foreach (var letter in text.AsSpan(0, Math.Min(text.Length, MostLetters)))
        {
            if (letter == '\n')
                clean.AppendLine().Append("    ");
            else if (CharUnicodeInfo.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator))
                clean.Append(letter);
        }

        return text.Length <= MostLetters ? $"{clean}" : $"{clean} ... {text.Length - MostLetters} more letters";
    }
}
