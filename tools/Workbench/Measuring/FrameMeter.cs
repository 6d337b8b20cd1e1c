using System.Diagnostics;
using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Measures what a frame of a game costs, in turn with the bare drawing of the same pictures and texts: what the frame takes
/// longer is the price of the engine and the game. All figures are medians.
/// </summary>
internal sealed class FrameMeter(SilentGame game) : IFrames, IDisposable
{
    public const double FrameSeconds = 1 / 60.0;

    private const double SecondsToWarmUp = 3; // the runtime makes code fast that is used often
    private const int Rounds = 40;
    private const int FramesPerRound = 10;

    // Small, since without a graphics card filling the pixels would outweigh all that is to be measured.
    private static readonly Viewport Viewport = new(216, 384);

    private readonly Painter _painter = new();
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

        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < FramesPerRound; i++)
                MeasureFrame(surface);

            var record = _painter.Record = new FrameRecord();
            Draw(surface);
            _painter.Record = null;
            GC.Collect(); // or it would come in the middle of a frame
            for (var i = 0; i < FramesPerRound; i++)
                MeasureBare(surface, record);
        }

        Finished?.Invoke();
    }

    public void Dispose() => _painter.Dispose();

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

    private void MeasureBare(SKSurface surface, FrameRecord record)
    {
        var start = Stopwatch.GetTimestamp();
        surface.Canvas.Clear();
        record.Draw(surface.Canvas);
        surface.Flush(submit: true, synchronous: true);
        _bare.Add(MsSince(start));
    }

    private void Draw(SKSurface surface)
    {
        using var _ = game.Loop.Enter();
        surface.Canvas.Clear();
        _painter.Begin(surface.Canvas, Viewport.ToPixels);
        game.Loop.Display.Draw(_painter, Viewport.ToPixels);
        surface.Flush(submit: true, synchronous: true);
    }

    private static double MsSince(long start) => Stopwatch.GetElapsedTime(start).TotalMilliseconds;

    private static double Median(List<double> values) => Math.Round(values.Order().ElementAt(values.Count / 2), 3);
}
