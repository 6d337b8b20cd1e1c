using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Draws on the processor, for machines without OpenGL, and only what has changed since the last frame.</summary>
internal sealed unsafe class CpuSurface : WindowSurface
{
    private readonly SDL_Renderer* _renderer;
    private readonly SKPictureRecorder _recorder = new();
    private readonly FrameChanges _changes = new();
    private SDL_Texture* _texture;
    private bool _isEmpty;

    public CpuSurface(SDL_Window* window) : base(window)
    {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); // or the pixels might take a way around through OpenGL
        _renderer = SDL_CreateRenderer(window, "software");
        if (_renderer == null)
            throw new InvalidOperationException($"The window can't be drawn to: {SDL_GetError()}");
    }

    public override void Show()
    {
        DrawChanges();
        using var pixels = Surface.PeekPixels();
        SDL_UpdateTexture(_texture, null, pixels.GetPixels(), pixels.RowBytes);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    public override void Dispose()
    {
        base.Dispose();
        _recorder.Dispose();
        SDL_DestroyRenderer(_renderer); // and its texture
    }

    protected override SKCanvas Begin()
    {
        var canvas = _recorder.BeginRecording(Surface.Canvas.DeviceClipBounds, useRTree: true);
        _changes.Begin(canvas);
        return canvas;
    }

    protected override SKSurface CreateSurface(int width, int height)
    {
        _isEmpty = true;
        if (_texture != null)
            SDL_DestroyTexture(_texture);
        _texture = SDL_CreateTexture(
            _renderer, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
        return SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
    }

    private void DrawChanges()
    {
        using var frame = _recorder.EndRecording();
        var window = Surface.Canvas.DeviceClipBounds;
        foreach (var area in _isEmpty ? [window] : _changes.Find(window))
        {
            Surface.Canvas.Save();
            Surface.Canvas.ClipRect(area);
            Surface.Canvas.DrawPicture(frame);
            Surface.Canvas.Restore();
        }

        _isEmpty = false;
    }
}
