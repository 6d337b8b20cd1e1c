using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// A picture that the game draws itself and then uses like any other: a figure in the interface, a plant in its pot.
/// Draw it between <see cref="Painter.BeginPicture"/> and <see cref="Painter.EndPicture"/>.
/// </summary>
public sealed class DrawnPicture : IDisposable
{
    private readonly Box _frame;
    private readonly float _scale;
    private readonly Sheet _sheet = new();
    private bool _isStale = true;

    /// <param name="frame">What the picture shows of the units it is drawn in; their origin becomes its pivot.</param>
    /// <param name="scale">The size in which it will be shown most of the time.</param>
    public DrawnPicture(Box frame, float scale = 1)
    {
        _frame = frame;
        _scale = scale;
        Picture = new("drawn", new PictureFile(null, new(frame.X, -frame.Top, frame.Right, -frame.Y), 0));
        Picture.Add(new(_sheet, SKRect.Create(1, 1), Picture.Frame, 1, 1) { IsOnly = true });
    }

    /// <summary>Empty until it is drawn.</summary>
    public Picture Picture { get; }

    /// <summary>Has it drawn anew: once if it has changed, or each frame if it moves.</summary>
    public void Refresh() => _isStale = true;

    public void Dispose() => _sheet.Dispose();

    /// <summary>Gives a clear canvas if there is anything to draw: what was drawn has changed, or the window, or the card forgot it.</summary>
    internal bool TryOpen(GRRecordingContext? card, float density, [NotNullWhen(true)] out SKCanvas? canvas, out Matrix3x2 view)
    {
        var scale = density * _scale;
        var size = new SKSizeI((int)MathF.Ceiling(_frame.Width * scale), (int)MathF.Ceiling(_frame.Height * scale));
        view = new(scale, 0, 0, -scale, -_frame.X * scale, _frame.Top * scale);
        canvas = null;
        if (!_isStale && _sheet.IsFor(card, size))
            return false;

        if (!_sheet.IsFor(card, size))
        {
            _sheet.Renew(card, size);
            Picture.Remove(_sheet);
            Picture.Add(new(_sheet, SKRect.Create(_frame.Width * scale, _frame.Height * scale), Picture.Frame, scale, density) { IsOnly = true });
        }

        _isStale = false;
        canvas = _sheet.Clear();
        return true;
    }

    private sealed class Sheet : Page
    {
        private static readonly SKImage Nothing = SKImage.Create(new SKImageInfo(1, 1));

        private GRRecordingContext? _card;
        private SKSizeI _size;
        private SKSurface? _surface;
        private SKImage? _image;

        public bool IsFor(GRRecordingContext? card, SKSizeI size) => _surface != null && _card == card && _size == size;

        public void Renew(GRRecordingContext? card, SKSizeI size)
        {
            Dispose();
            (_card, _size) = (card, size);
            var info = new SKImageInfo(size.Width, size.Height);
            _surface = card == null ? SKSurface.Create(info) : SKSurface.Create(card, false, info.WithColorType(SKColorType.Rgba8888));
        }

        public SKCanvas Clear()
        {
            // While an image of it exists, the surface would copy itself before it changes.
            _image?.Dispose();
            _image = null;
            Version++;
            _surface!.Canvas.Clear();
            return _surface.Canvas;
        }

        public override SKImage ImageFor(GRRecordingContext? card) => _surface == null ? Nothing : _image ??= _surface.Snapshot();

        public void Dispose()
        {
            _image?.Dispose();
            _surface?.Dispose();
            (_image, _surface) = (null, null);
        }
    }
}
