using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Where the pixels of pictures are.</summary>
internal abstract class Page
{
    /// <summary>The frame in which something was last drawn from here.</summary>
    public int LastUse { get; set; }

    /// <summary>One more whenever a picture here is drawn anew.</summary>
    public int Version { get; protected set; }

    /// <summary>The whole page, for a canvas of this graphics card or, without one, of the processor.</summary>
    public abstract SKImage ImageFor(GRRecordingContext? card);
}

/// <summary>
/// Many pictures in one image, so that they can be drawn in one go. Workers paint straight into its memory;
/// a graphics card gets a copy, and later only what is new.
/// </summary>
internal sealed unsafe class AtlasPage : Page
{
    public const int Side = 2048; // pixels
    public const int Gap = 2; // clear pixels around each picture, so that neighbours don't shine through

    private readonly Lock _gate = new();
    private readonly SKImageInfo _info;
    private readonly byte* _pixels;
    private readonly SKImage _image;
    private readonly List<Shelf> _shelves = [];
    private readonly List<SKRectI> _fresh = [];
    private readonly List<Picture> _pictures = [];
    private int _floor; // where the next shelf begins
    private GRRecordingContext? _card;
    private SKSurface? _texture;
    private SKImage? _textureImage;
    private bool _wasUploaded;
    private volatile bool _isFresh;

    static AtlasPage() => SystemMemory.TakeBackLargePieces();

    public AtlasPage(SKSizeI size, float density)
    {
        Density = density;
        _info = new(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        // Unused memory costs nothing. It is freed when the last drawing that uses it is done.
        _pixels = (byte*)NativeMemory.AllocZeroed((nuint)_info.BytesSize);
        GC.AddMemoryPressure(_info.BytesSize);
        using var all = new SKPixmap(_info, (nint)_pixels);
        _image = SKImage.FromPixels(all, Free, _info.BytesSize);
    }

    /// <summary>The pixel density that the page was made for.</summary>
    public float Density { get; }

    /// <summary>Whether something was painted that is not yet on the graphics card.</summary>
    public bool IsFresh => _isFresh;

    public int Bytes => _info.BytesSize;

    public IReadOnlyList<Picture> Pictures => _pictures;

    /// <summary>Finds room for a picture. One page is shared out by one thread at a time.</summary>
    public bool TryPlace(Picture picture, SKSizeI size, out SKRectI cell)
    {
        cell = default;
        var shelf = FindShelf(size);
        if (shelf == null)
            return false;

        cell = SKRectI.Create(new SKPointI(shelf.Left, shelf.Top), size);
        shelf.Left += size.Width + Gap;
        _pictures.Add(picture);
        return true;
    }

    /// <summary>The memory of a cell, to be painted on any thread.</summary>
    public SKPixmap Pixels(SKRectI cell) =>
        new(_info.WithSize(cell.Width, cell.Height), (nint)(_pixels + cell.Top * _info.RowBytes + cell.Left * _info.BytesPerPixel), _info.RowBytes);

    /// <summary>Whether a place in a cell, from 0 to 1 and y up, is more covered than clear.</summary>
    public bool IsPaintedAt(SKRect cell, Vector2 place)
    {
        var x = (int)MathF.Floor(cell.Left + place.X * cell.Width);
        var y = (int)MathF.Floor(cell.Bottom - place.Y * cell.Height);
        return cell.Contains(x, y) && _pixels[y * _info.RowBytes + x * _info.BytesPerPixel + 3] > 127; // alpha is the last byte
    }

    /// <summary>To be called once a cell is painted and before anyone draws from it.</summary>
    public void Finish(SKRectI cell)
    {
        lock (_gate)
        {
            _fresh.Add(cell);
            _isFresh = true;
        }
    }

    public override SKImage ImageFor(GRRecordingContext? card)
    {
        if (card == null)
            return _image;

        if (_isFresh || _card != card)
            Upload(card);
        return _textureImage!;
    }

    /// <summary>Lets go of the copy on the graphics card; on the thread that draws there.</summary>
    public void DropTexture()
    {
        _textureImage?.Dispose();
        _texture?.Dispose();
        (_card, _texture, _textureImage) = (null, null, null);
    }

    private Shelf? FindShelf(SKSizeI size)
    {
        Shelf? best = null;
        foreach (var shelf in _shelves)
        {
            // A low picture on a high shelf would waste the room above it.
            var suits = shelf.Height >= size.Height && shelf.Height <= size.Height * 1.25f + 4 && shelf.Left + size.Width <= _info.Width;
            if (suits && (best == null || shelf.Height < best.Height))
                best = shelf;
        }

        if (best != null || _floor + size.Height > _info.Height || size.Width > _info.Width)
            return best;

        best = new() { Top = _floor, Height = size.Height };
        _floor += size.Height + Gap;
        _shelves.Add(best);
        return best;
    }

    private void Upload(GRRecordingContext card)
    {
        lock (_gate)
        {
            if (_card != card)
            {
                // The card was reset and has forgotten all.
                if (_wasUploaded)
                    _fresh.Add(SKRectI.Create(_info.Width, _info.Height));
                DropTexture();
                _card = card;
                _texture = SKSurface.Create(card, false, _info.WithColorType(SKColorType.Rgba8888));
                _texture.Canvas.Clear();
            }

            // While an image of it exists, the surface would copy itself before it changes.
            _textureImage?.Dispose();
            MergeFresh();
            using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
            foreach (var cell in _fresh)
            {
                using var pixels = Pixels(cell);
                using var part = SKImage.FromPixels(pixels);
                _texture!.Canvas.DrawImage(part, cell.Left, cell.Top, new SKSamplingOptions(), paint);
            }

            _fresh.Clear();
            _isFresh = false;
            _wasUploaded = true;
            _textureImage = _texture!.Snapshot();
        }
    }

    // Many cells side by side go over faster as one piece.
    private void MergeFresh()
    {
        var all = _fresh[0];
        var area = 0;
        foreach (var cell in _fresh)
        {
            all.Union(cell);
            area += cell.Width * cell.Height;
        }

        if (all.Width * all.Height > 2 * area)
            return;
        _fresh.Clear();
        _fresh.Add(all);
    }

    private static void Free(nint pixels, object bytes)
    {
        NativeMemory.Free((void*)pixels);
        GC.RemoveMemoryPressure((int)bytes);
    }

    private sealed class Shelf
    {
        public int Left;
        public int Top;
        public int Height;
    }
}
