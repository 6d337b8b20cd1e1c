using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>The small picture in the title bar and in the desktop's list of windows.</summary>
internal sealed unsafe class WindowIcon(string picture)
{
    private const int Side = 128; // pixels; the desktop makes it smaller

    private Task<SKBitmap>? _painting = Begin(picture, Art.Density);

    /// <summary>Does nothing until the picture is there, and nothing after that.</summary>
    public void ShowOnce(SDL_Window* window)
    {
        if (_painting is not { IsCompleted: true })
            return;

        using var bitmap = _painting.Result;
        _painting = null;
        const SDL_PixelFormat format = SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        var icon = SDL_CreateSurfaceFrom(Side, Side, format, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    private static Task<SKBitmap> Begin(string picture, float density) => Task.Run(() => Paint(picture, density));

    private static SKBitmap Paint(string picture, float density)
    {
        var icon = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        using var painted = new SKBitmap(icon.Info.WithAlphaType(SKAlphaType.Premul));
        using var pixels = painted.PeekPixels();
        PixelStore.For(density).Fill(pixels, PictureFile.Read(picture));
        pixels.ReadPixels(icon.Info, icon.GetPixels(), icon.RowBytes);
        return icon;
    }
}
