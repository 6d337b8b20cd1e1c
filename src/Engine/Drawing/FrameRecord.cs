using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// The pictures and texts of a frame, to be drawn again in the same places without the painter and the game around it:
/// what they cost alone. Good until other pictures are painted.
/// </summary>
public sealed class FrameRecord
{
    private readonly List<Action<SKCanvas>> _draws = [];

    public void Draw(SKCanvas canvas)
    {
        foreach (var draw in _draws)
            draw(canvas);
    }

    internal void Add(Action<SKCanvas> draw) => _draws.Add(draw);
}
