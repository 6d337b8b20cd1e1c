using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// On Linux, Skia finds the system's fonts with fontconfig. Each desktop has it, but servers and containers don't:
/// there, a build of Skia does that looks into /usr/share/fonts itself.
/// </summary>
internal static class SkiaLibrary
{
    internal static string Plain => Path.Combine(AppContext.BaseDirectory, "plain", "libSkiaSharp.so");

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Whatever uses Skia first, in the game or in a test, loads it.")]
    internal static void Choose()
    {
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _))
            NativeLibrary.SetDllImportResolver(typeof(SKObject).Assembly, Load);
    }

    private static nint Load(string name, Assembly assembly, DllImportSearchPath? path) =>
        name == "libSkiaSharp" ? NativeLibrary.Load(Plain) : 0;
}
