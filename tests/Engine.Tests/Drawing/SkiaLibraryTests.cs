using System.Runtime.InteropServices;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public class SkiaLibraryTests
{
    /// <summary>Whoever builds the game has fontconfig, so he would never see that the other build of Skia doesn't fit any more.</summary>
    [Fact]
    public unsafe void SystemsWithoutFontconfigGetTheSameSkia()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Others need no fontconfig.");
        var library = NativeLibrary.Load(SkiaLibrary.Plain);

        Assert.Equal(SkiaSharpVersion.Native, new Version(Ask("sk_version_get_milestone"), Ask("sk_version_get_increment")));

        int Ask(string name) => ((delegate* unmanaged<int>)NativeLibrary.GetExport(library, name))();
    }
}
