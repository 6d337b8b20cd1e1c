// The least that a program needs to show a picture in a window. The workbench measures the start of the game against it.
using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

const int Width = 540;
const int Height = 960;
const int Rgba8 = 0x8058; // GL_RGBA8

unsafe
{
    SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
    var window = SDL_CreateWindow("Bare", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);

    using var functions = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
    using var card = GRContext.CreateGl(functions);
    using var target = new GRBackendRenderTarget(Width, Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
    using var surface = SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    using var pixels = new SKBitmap(Width, Height);
    pixels.Erase(SKColors.YellowGreen);
    using var picture = SKImage.FromBitmap(pixels);
    surface.Canvas.DrawImage(picture, 0, 0, new SKSamplingOptions());
    card.Flush();
    SDL_GL_SwapWindow(window);
}

// Where the game says so too.
var log = Path.Combine(Environment.GetEnvironmentVariable("SPROUTMERE_HOME") ?? ".", "data", "sproutmere.log");
File.AppendAllText(log, $"First frame after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
