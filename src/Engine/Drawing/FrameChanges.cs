using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// Finds out where a frame of the window differs from the one before, so that the processor draws nothing else.
/// Painters note what they draw; whatever comes onto the canvas without them has to stay the same.
/// </summary>
internal sealed class FrameChanges
{
    private const int MostAreas = 24; // each goes through the whole frame once

    [ThreadStatic] private static FrameChanges? _latest;

    private readonly List<SKRectI> _areas = [];
    private List<Note> _notes = [];
    private List<Note> _notesBefore = [];
    private SKCanvas? _canvas;
    private bool _isPainted;

    /// <summary>Null for a canvas that is always drawn as a whole.</summary>
    public static FrameChanges? Of(SKCanvas canvas) => _latest?._canvas == canvas ? _latest : null;

    public void Begin(SKCanvas canvas)
    {
        (_latest, _canvas, _isPainted) = (this, canvas, false);
        (_notes, _notesBefore) = (_notesBefore, _notes);
        _notes.Clear();
    }

    /// <summary>To be called by each painter, even if it then draws nothing.</summary>
    public void Join() => _isPainted = true;

    /// <param name="look">Another number if the thing looks different.</param>
    public void Add(int look, SKRect place) => _notes.Add(new(look, SKRectI.Ceiling(place, outwards: true)));

    /// <summary>The areas that need new pixels. They don't overlap.</summary>
    public IReadOnlyList<SKRectI> Find(SKRectI window)
    {
        _areas.Clear();
        if (!_isPainted)
        {
            _areas.Add(window);
            return _areas;
        }

        // What came or went in the middle moves all that follows, which is still the same.
        var shorter = Math.Min(_notes.Count, _notesBefore.Count);
        var start = 0;
        while (start < shorter && _notes[start] == _notesBefore[start])
            start++;
        var end = 0;
        while (end < shorter - start && _notes[^(end + 1)] == _notesBefore[^(end + 1)])
            end++;

        for (var i = start; i < Math.Max(_notes.Count, _notesBefore.Count) - end; i++)
        {
            var (now, before) = (At(_notes, i, end), At(_notesBefore, i, end));
            if (now == before)
                continue;

            Renew(now.Place, window);
            Renew(before.Place, window);
        }

        return _areas;
    }

    private static Note At(List<Note> notes, int i, int end) => i < notes.Count - end ? notes[i] : default;

    private void Renew(SKRectI place, SKRectI window)
    {
        var area = SKRectI.Intersect(SKRectI.Inflate(place, 1, 1), window); // smooth edges reach into the next pixel
        if (place.IsEmpty || area.IsEmpty)
            return;

        Add(area);
        if (_areas.Count > MostAreas)
            MergeTwo();
    }

    private void Add(SKRectI area)
    {
        for (var i = _areas.FindIndex(area.IntersectsWith); i >= 0; i = _areas.FindIndex(area.IntersectsWith))
        {
            area.Union(_areas[i]);
            _areas.RemoveAt(i);
        }

        _areas.Add(area);
    }

    // The two that cost least together.
    private void MergeTwo()
    {
        var (first, second, least) = (0, 0, long.MaxValue);
        for (var i = 0; i < _areas.Count; i++)
        {
            for (var j = i + 1; j < _areas.Count; j++)
            {
                var waste = PixelsOf(SKRectI.Union(_areas[i], _areas[j])) - PixelsOf(_areas[i]) - PixelsOf(_areas[j]);
                if (waste < least)
                    (first, second, least) = (i, j, waste);
            }
        }

        var both = SKRectI.Union(_areas[first], _areas[second]);
        _areas.RemoveAt(second);
        _areas.RemoveAt(first);
        Add(both);
    }

    private static long PixelsOf(SKRectI area) => (long)area.Width * area.Height;

    private readonly record struct Note(int Look, SKRectI Place);
}
