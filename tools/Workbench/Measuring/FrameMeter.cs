using System.Diagnostics;
using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Measures what a frame of a game costs, in turn with the bare drawing of the very same frame: what the frame takes longer is the price
/// of the engine and the game. All figures are medians.
/// </summary>
internal sealed class FrameMeter(SilentGame game) : IFrames, IDisposable
{
    public const double FrameSeconds = 1 / 60.0;

    private const double SecondsToWarmUp = 3; // the runtime makes code fast that is used often
    private const int MeasuredFrames = 400;

    // Small, since without a graphics card filling the pixels would outweigh all that is to be measured.
    private static readonly Viewport Viewport = new(216, 384);

    private readonly Painter _painter = new();
    private readonly Painter _recordingPainter = new();
    private readonly List<double> _logic = [];
    private readonly List<double> _frames = [];
    private readonly List<double> _bare = [];
    private readonly List<double> _bytes = [];

    public event Action Finished;

    public int Frames => _frames.Count;
    public double LogicMs => Median(_logic);
    public double FrameMs => Median(_frames);
    public double BareMs => Median(_bare);
    public double AllocatedBytes => Median(_bytes);

    /// <summary>What the last frame has drawn.</summary>
    public PainterStatistics Drawn => _painter.Statistics;

    Input IFrames.Input => game.Loop.Input;

    void IFrames.Step(double seconds) { }

    void IFrames.Hear(WindowNews news) { }

    /// <summary>Does everything in one frame of the window, whose rhythm would only be in the way.</summary>
    void IFrames.Draw(SKCanvas window, Viewport _)
    {
        var info = new SKImageInfo(Viewport.PixelWidth, Viewport.PixelHeight);
        using var surface = window.Context == null ? SKSurface.Create(info) : SKSurface.Create(window.Context, budgeted: true, info);
        for (var warm = Stopwatch.StartNew(); warm.Elapsed.TotalSeconds < SecondsToWarmUp;)
        {
            game.Loop.Step(FrameSeconds);
            Draw(surface);
        }

        for (var frame = 0; frame < MeasuredFrames; frame++)
        {
            MeasureFrame(surface);
            MeasureBare(surface);
        }

        Finished?.Invoke();
    }

    public void Dispose()
    {
        _painter.Dispose();
        _recordingPainter.Dispose();
    }

    private void MeasureFrame(SKSurface surface)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        game.Loop.Step(FrameSeconds);
        var logic = MsSince(start);
        Draw(surface);
        var frame = MsSince(start);

        _bytes.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        _logic.Add(logic);
        _frames.Add(frame);
    }

    /// <summary>Draws the present frame again without the painter and the game around it.</summary>
    private void MeasureBare(SKSurface surface)
    {
        using var recorder = new SKPictureRecorder();
        Draw(recorder.BeginRecording(SKRect.Create(Viewport.PixelWidth, Viewport.PixelHeight)), _recordingPainter);
        using var drawing = recorder.EndRecording();

        var start = Stopwatch.GetTimestamp();
        surface.Canvas.Clear();
        surface.Canvas.ResetMatrix();
        surface.Canvas.DrawPicture(drawing);
        surface.Flush(submit: true, synchronous: true);
        _bare.Add(MsSince(start));
    }

    private void Draw(SKSurface surface)
    {
        surface.Canvas.Clear();
        Draw(surface.Canvas, _painter);
        surface.Flush(submit: true, synchronous: true);
    }

    private void Draw(SKCanvas canvas, Painter painter)
    {
        using var _ = game.Loop.Enter();
        painter.Begin(canvas, Viewport.ToPixels);
        game.Loop.Display.Draw(painter, Viewport.ToPixels);
    }

    private static double MsSince(long start) => Stopwatch.GetElapsedTime(start).TotalMilliseconds;

    private static double Median(List<double> values) => Math.Round(values.Order().ElementAt(values.Count / 2), 3);
}
