using System.Net;
using System.Net.Sockets;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public class PictureFileTests
{
    [Fact]
    public void APictureCallsNobodyAndLooksIntoNoOtherFile()
    {
        using var folder = new TestFolder();
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var address = $"http://{stranger.LocalEndpoint}";
        folder.Write("red.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><rect id="all" width="8" height="8" fill="red"/></svg>""");
        folder.Write("spy.svg", $"""
            <!DOCTYPE svg [<!ENTITY font "@font-face {"{"} font-family: b; src: url({address}/b.ttf) {"}"}">
              <!ENTITY far SYSTEM "{address}/entity"><!ENTITY near SYSTEM "file://{folder.PathOf("red.svg")}">]>
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8">
              &far; &near;
              <style>@font-face {"{"} font-family: a; src: url({address}/a.ttf) {"}"}</style>
              <style>&font;</style>
              <image href="{address}/image.png" width="8" height="8"/>
              <image href="file://{folder.PathOf("red.svg")}" width="8" height="8"/>
              <use href="{address}/use.svg#all"/>
              <use href="file://{folder.PathOf("red.svg")}#all"/>
              <rect x="6" width="2" height="8" fill="lime"/>
            </svg>
            """);

        using var bitmap = new SKBitmap(8, 8);
        using var pixels = bitmap.PeekPixels();
        new PictureFile(folder.PathOf("spy.svg"), new(0, 0, 8, 8), 1).Paint(pixels);

        Assert.False(stranger.Pending());
        Assert.NotEqual(SKColors.Red, bitmap.GetPixel(3, 4));
        Assert.Equal(SKColors.Lime, bitmap.GetPixel(7, 4)); // all else is painted
    }

    [Theory]
    [InlineData("0 0 100 100", true)]
    [InlineData("0 0 100000 100000", false)]
    [InlineData("0 0 NaN 100", false)]
    [InlineData("0 0 -100 -100", false)]
    [InlineData("0 0 100", false)]
    public void APictureHasASize(string viewBox, bool isRight)
    {
        var fault = Record.Exception(() => PictureFile.FrameOf(System.Text.Encoding.UTF8.GetBytes($"<svg viewBox=\"{viewBox}\">")));
        Assert.Equal(isRight, fault == null);
    }
}
