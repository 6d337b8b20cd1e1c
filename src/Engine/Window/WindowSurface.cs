using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Where the frames of a window are drawn, and how they get to the screen.</summary>
internal abstract unsafe class WindowSurface : IDisposable
{
    /// <summary>Whether <see cref="Show"/> waits for the screen's own rhythm.</summary>
    public bool IsPacedByScreen { get; protected init; }

    /// <summary>Whether all that was drawn or uploaded here is gone, so that a new surface has to take its place.</summary>
    public virtual bool IsLost => false;

    protected SDL_Window* Window { get; }
    protected SKSurface Surface { get; private set; } = null!; // from the first canvas on

    private SKSizeI _size;

    protected WindowSurface(SDL_Window* window) => Window = window;

    /// <summary>Draws on the graphics card if possible, otherwise on the processor.</summary>
    public static WindowSurface Open(SDL_Window* window)
    {
        if (GlSurface.TryOpen(window, out var surface))
            return surface;

        Log.Warning("The processor draws, which is slower than a graphics card.");
        return new CpuSurface(window);
    }

    public SKCanvas Canvas(int width, int height)
    {
        if (_size != new SKSizeI(width, height))
        {
            Surface?.Dispose();
            Surface = CreateSurface(width, height);
            _size = new(width, height);
        }

        return Begin();
    }

    public abstract void Show();

    public virtual void Dispose() => Surface?.Dispose();

    protected virtual SKCanvas Begin() => Surface.Canvas;

    protected abstract SKSurface CreateSurface(int width, int height);
}
