using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Gathers the particles of all layers of an effect: each call that draws some costs as much as twenty more of them.</summary>
internal sealed class StampBatch
{
    [ThreadStatic] private static StampBatch? _current;

    private Stamp[] _stamps = new Stamp[64];
    private int _count;
    private Matrix3x2 _place;
    private bool _isAdditive;

    public static StampBatch Current => _current ??= new();

    /// <summary>Draws what was gathered, unless the next particles can join it.</summary>
    public void Begin(Painter painter, in Matrix3x2 place, bool isAdditive)
    {
        if (place == _place && isAdditive == _isAdditive)
            return;

        Flush(painter);
        (_place, _isAdditive) = (place, isAdditive);
    }

    public void Add(in Stamp stamp)
    {
        if (_count == _stamps.Length)
            Array.Resize(ref _stamps, 2 * _count);
        _stamps[_count++] = stamp;
    }

    public void Flush(Painter painter)
    {
        painter.Draw(_stamps.AsSpan(0, _count), _place, _isAdditive);
        _count = 0;
    }
}
