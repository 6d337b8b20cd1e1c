using System.Runtime.InteropServices;

namespace Sproutmere.Engine;

/// <summary>Makes Linux take back the memory that drawing no longer needs. Other systems do so by themselves.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>From now on, pages of pictures and other large pieces go back as soon as they are free.</summary>
    public static void TakeBackLargePieces()
    {
        const int mmapThreshold = -3;
        const int largePiece = 1 << 20; // bytes
        if (Find("mallopt") is var mallopt and not 0)
            ((delegate* unmanaged<int, int, int>)mallopt)(mmapThreshold, largePiece);
    }

    /// <summary>What lies free between small pieces that are still used goes back too.</summary>
    public static void TakeBackAll()
    {
        if (Find("malloc_trim") is var trim and not 0)
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
