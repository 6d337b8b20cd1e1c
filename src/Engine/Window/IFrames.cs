using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>What lives in a window. All calls come on the window's thread.</summary>
public interface IFrames
{
    /// <summary>Is fed by the window between two steps.</summary>
    Input Input { get; }

    void Step(double seconds);

    /// <summary>Draws the whole picture, also what lies beyond the game's screen.</summary>
    void Draw(SKCanvas canvas, Viewport viewport);

    void Hear(WindowNews news);
}

public enum WindowNews
{
    Minimised, // no more frames until it is restored
    Restored,
    FocusLost, // frames go on, fewer a second
    FocusGained,
    MemoryLow, // of the whole computer
    Closing, // the last call
}
