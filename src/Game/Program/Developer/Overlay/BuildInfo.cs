using System.Globalization;

namespace Sproutmere;

/// <summary>Which build is running. The build itself writes it beside the program.</summary>
public sealed class BuildInfo
{
    public const string FILE_NAME = "build_info.json";

    public string identifier = "";
    public string version = AppVersion.Running.Text;
    public string buildNo = "";

    /// <summary>Local time.</summary>
    public string date = DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>A program that was never built as a whole, such as a test, has no file.</summary>
    public static BuildInfo Read() =>
        SafeFile.TryRead(Path.Combine(AppContext.BaseDirectory, FILE_NAME), Json.Read<BuildInfo>, out BuildInfo info)
            ? info
            : new() { buildNo = "own" };
}
