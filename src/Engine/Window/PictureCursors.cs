using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Makes pointers of the system from pictures, so that they follow the hand however long a frame takes.</summary>
internal sealed unsafe class PictureCursors(SDL_Window* window)
{
    private readonly Dictionary<(Picture, float), nint> _cursors = [];

    /// <summary>Null if the system takes no pictures.</summary>
    public SDL_Cursor* Get(Picture picture)
    {
        // On some systems a unit of the desktop is several pixels, on others the desktop only tells how large things should be.
        var scale = SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);
        if (!_cursors.TryGetValue((picture, scale), out var cursor))
            _cursors[(picture, scale)] = cursor = (nint)Create(picture, scale);
        return (SDL_Cursor*)cursor;
    }

    private static SDL_Cursor* Create(Picture picture, float scale)
    {
        var size = picture.Size * scale;
        var plain = new SKImageInfo((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y), SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var painted = new SKBitmap(plain.WithAlphaType(SKAlphaType.Premul));
        using var pixels = painted.PeekPixels();
        PixelStore.For(Art.Density).Fill(pixels, picture.File);
        using var bitmap = new SKBitmap(plain);
        pixels.ReadPixels(plain, bitmap.GetPixels(), bitmap.RowBytes);

        const SDL_PixelFormat format = SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        var surface = SDL_CreateSurfaceFrom(plain.Width, plain.Height, format, bitmap.GetPixels(), bitmap.RowBytes);
        var cursor = SDL_CreateColorCursor(surface, (int)(-picture.Frame.Left * scale), (int)(-picture.Frame.Top * scale));
        SDL_DestroySurface(surface);
        return cursor;
    }
}
