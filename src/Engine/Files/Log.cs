using System.Diagnostics;

namespace Sproutmere.Engine;

/// <summary>What the game has to report, a line each: to a file once its folder is known, in development also to the console.</summary>
public static class Log
{
    private const int FullAt = 1_000_000; // bytes; one older file is kept beside the present one

    private static readonly Lock Gate = new();
    private static string _path;
    private static StreamWriter _file;

    /// <summary>From now on lines go to "sproutmere.log" in this folder.</summary>
    public static void KeepIn(string folder)
    {
        lock (Gate)
        {
            _file?.Dispose();
            _file = null;
            _path = Path.Combine(folder, "sproutmere.log");
        }
    }

    public static void Info(string text) => Write("info   ", text);

    /// <summary>Tells how long after the start of the program something was reached.</summary>
    public static void Reached(string what) =>
        Info($"{what} after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");

    public static void Warning(string text) => Write("warning", text);

    public static void Error(string text, Exception exception = null) =>
        Write("error  ", exception == null ? text : $"{text}{Environment.NewLine}{exception}");

    private static void Write(string level, string text)
    {
        // The real time, also while the game's own clock is set to another day.
        var line = $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {level} {text}";
        lock (Gate)
        {
#if DEBUG
            Console.Error.WriteLine(line); // the normal output belongs to the results of the tools
#endif
            if (_path == null)
                return;

            try
            {
                _file ??= OpenFile();
                if (_file.BaseStream.Length > FullAt)
                    StartAfresh();
                _file.WriteLine(line);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                _path = null; // a full disk or a protected folder: play on without a log
            }
        }
    }

    private static void StartAfresh()
    {
        _file.Dispose();
        File.Move(_path, Path.ChangeExtension(_path, ".old.log"), overwrite: true);
        _file = OpenFile();
    }

    private static StreamWriter OpenFile() =>
        new(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
}
