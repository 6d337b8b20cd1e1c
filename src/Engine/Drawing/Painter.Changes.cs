using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Notes what was drawn, for a window that draws only what changed.</summary>
partial class Painter
{
    private FrameChanges? _changes; // null if nobody wants to know

    // What is drawn into a picture counts when that is shown.
    private bool IsNoting => _changes != null && _outside.Count == 0;

    /// <param name="look">Another number if the thing looks different in the same place.</param>
    /// <param name="box">What it covers, y down.</param>
    /// <param name="margin">How far it reaches beyond, in pixels.</param>
    private void Note(int look, SKRect box, in Matrix3x2 matrix, float margin = 0)
    {
        var place = ToCanvas(matrix).MapRect(box);
        place.Inflate(margin, margin);
        _changes!.Add(HashCode.Combine(look, matrix), SKRect.Intersect(place, _canvas.DeviceClipBounds));
    }
}
