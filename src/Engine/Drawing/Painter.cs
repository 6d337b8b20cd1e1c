using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// Draws a frame: pictures, texts, shapes. Whatever is drawn often takes the shortest way to the graphics library,
/// and nothing allocates from frame to frame.
/// </summary>
public sealed partial class Painter : IDisposable
{
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private const int RestingFrames = 15; // until a new size of the window counts
    private const int LongRestingFrames = 120; // until there is time for what may be needed later

    private readonly SKPaint _paint = new();
    private SKCanvas _canvas = null!; // from Begin on
    private SKRect _open; // the pixels that a clip leaves, or more
    private GRRecordingContext? _card;
    private float _density;
    private float _nextDensity;
    private int _restingFrames;
    private int _frame;
    private byte _paintAlpha = 255;
    private PainterStatistics _statistics;

    /// <summary>
    /// For a window: a frame must not wait for the best, so a picture may become sharp a moment later.
    /// Otherwise every frame is perfect, however long it takes.
    /// </summary>
    public bool IsInTime { get; set; }

    /// <summary>Drawing units, y up, to pixels, y down: that of the screen or of the camera in use.</summary>
    public Matrix3x2 View { get; set; }

    /// <summary>The alpha of the group being drawn; everything is multiplied by it.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>What was drawn since the frame began.</summary>
    public PainterStatistics Statistics => _statistics;

    public void Begin(SKCanvas canvas, Matrix3x2 view)
    {
        if (_canvas != canvas)
        {
            _canvas = canvas;
            _waysTried = _card == canvas.Context ? _waysTried : 0;
            _card = canvas.Context;
        }

        _changes = FrameChanges.Of(canvas);
        _changes?.Join();

        View = view;
        Alpha = 1;
        _open = canvas.DeviceClipBounds;
        _frame = Atlas.NextFrame(_card);
        Settle(MathF.Round(ScaleOf(view), 3));
        Rehearse();
        _statistics = default;
    }

    public void Dispose()
    {
        _paint.Dispose();
        _layerPaint.Dispose();
        _shapePaint.Dispose();
        _round.Dispose();
        _shader.Dispose();
        _stage.Dispose();
    }

    // Pictures are painted for the window's size. While the player drags its edge, the old ones do.
    private void Settle(float density)
    {
        _restingFrames = density == _nextDensity ? _restingFrames + 1 : 0;
        _nextDensity = density;
        if (_density == 0 || !IsInTime || _restingFrames >= RestingFrames)
            _density = Art.Density = density;
        if (IsInTime && _restingFrames == LongRestingFrames)
            Art.PaintAhead();
    }

    /// <summary>Whether nothing of a box (y down) is to be seen. To find that out here saves a call into the graphics library.</summary>
    /// <param name="margin">How far it reaches beyond, in pixels.</param>
    private bool IsOutside(SKRect box, in Matrix3x2 matrix, float margin = 0)
    {
        var centre = Vector2.Transform(new(box.MidX, -box.MidY), matrix);
        var reach = (Vector2.Abs(new(matrix.M11, matrix.M12)) * box.Width + Vector2.Abs(new(matrix.M21, matrix.M22)) * box.Height) / 2
            + new Vector2(margin + 1); // smooth edges reach into the next pixel
        return centre.X + reach.X < _open.Left || centre.X - reach.X > _open.Right
            || centre.Y + reach.Y < _open.Top || centre.Y - reach.Y > _open.Bottom;
    }

    internal static float ScaleOf(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
}
