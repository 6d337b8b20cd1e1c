using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Draws with OpenGL.</summary>
internal sealed unsafe class GlSurface : WindowSurface
{
    private const int Rgba8 = 0x8058; // GL_RGBA8
    private const int StencilBits = 8;
    private const uint Renderer = 0x1F01; // GL_RENDERER

    // Drivers without a card. They take more of the processor than drawing with it does.
    private static readonly string[] Pretenders = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Microsoft Basic Render"];

    // The drawing library may call it for as long as it draws. EGL belongs to the window, not to drawing.
    private static readonly GRGlGetProcedureAddressDelegate FindFunction =
        name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name);

    private readonly SDL_GLContextState* _gl;
    private readonly GRGlInterface _functions;
    private readonly GRContext _context;
    private readonly delegate* unmanaged<uint> _resetStatus; // null when the driver can't tell
    private GRBackendRenderTarget? _target;

    /// <summary>Whether the system offered OpenGL the last time, but no card that draws it.</summary>
    public static bool WasPretended { get; private set; }

    public override bool IsLost => _resetStatus != null && _resetStatus() != 0;

    private GlSurface(SDL_Window* window, SDL_GLContextState* gl, GRGlInterface functions, GRContext context) : base(window)
    {
        _gl = gl;
        _functions = functions;
        _context = context;
        IsPacedByScreen = SDL_GL_SetSwapInterval(1);
        if (SDL_GL_ExtensionSupported("GL_KHR_robustness"))
            _resetStatus = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatus");
    }

    /// <summary>To be called before the window is made, which then suits this surface.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
    }

    public static bool TryOpen(SDL_Window* window, [NotNullWhen(true)] out WindowSurface? surface)
    {
        (surface, WasPretended) = (null, false);
        if (((ulong)SDL_GetWindowFlags(window) & SDL_WINDOW_OPENGL) == 0)
            return false;

        var gl = SDL_GL_CreateContext(window);
        WasPretended = gl != null && IsPretended();
        if (WasPretended)
        {
            SDL_GL_DestroyContext(gl);
            return false;
        }

        var functions = gl == null ? null : GRGlInterface.Create(FindFunction);
        var context = functions == null ? null : GRContext.CreateGl(functions);
        if (context == null)
        {
            Log.Warning($"OpenGL does not work: {SDL_GetError()}");
            SDL_GL_DestroyContext(gl);
            return false;
        }

        surface = new GlSurface(window, gl, functions!, context);
        return true;
    }

    public override void Show()
    {
        _context.Flush();
        SDL_GL_SwapWindow(Window);
    }

    public override void Dispose()
    {
        base.Dispose();
        _target?.Dispose();
        _context.AbandonContext(releaseResources: !IsLost); // others may still hold textures, and let go of them later
        _context.Dispose();
        _functions.Dispose();
        SDL_GL_DestroyContext(_gl);
    }

    private static bool IsPretended()
    {
        var getText = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var renderer = getText == null ? null : Marshal.PtrToStringUTF8((nint)getText(Renderer));
        return Array.Exists(Pretenders, name => renderer?.Contains(name) == true);
    }

    protected override SKSurface CreateSurface(int width, int height)
    {
        _target?.Dispose();
        _target = new(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }
}
