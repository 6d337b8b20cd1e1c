using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Draws on the processor, for machines without OpenGL.</summary>
internal sealed unsafe class CpuSurface : WindowSurface
{
    private readonly SDL_Renderer* _renderer;
    private SDL_Texture* _texture;

    public CpuSurface(SDL_Window* window) : base(window)
    {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); // or the pixels might take a way around through OpenGL
        _renderer = SDL_CreateRenderer(window, "software");
        if (_renderer == null)
            throw new InvalidOperationException($"The window can't be drawn to: {SDL_GetError()}");
    }

    public override void Show()
    {
        using var pixels = Surface.PeekPixels();
        SDL_UpdateTexture(_texture, null, pixels.GetPixels(), pixels.RowBytes);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    public override void Dispose()
    {
        base.Dispose();
        SDL_DestroyRenderer(_renderer); // and its texture
    }

    protected override SKSurface CreateSurface(int width, int height)
    {
        if (_texture != null)
            SDL_DestroyTexture(_texture);
        _texture = SDL_CreateTexture(
            _renderer, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
        return SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
    }
}
