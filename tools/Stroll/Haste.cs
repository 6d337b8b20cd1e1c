using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Stroll;

/// <summary>Lets the game run faster than the clock: many steps for each frame that is drawn.</summary>
internal sealed class Haste(IFrames frames) : IFrames
{
    private const int StepsPerFrame = 10;

    public Input Input => frames.Input;

    public void Step(double seconds)
    {
        for (var i = 0; i < StepsPerFrame; i++)
            frames.Step(GameTime.LongestFrame);
    }

    public void Draw(SKCanvas canvas, Viewport viewport) => frames.Draw(canvas, viewport);

    public void Hear(WindowNews news) => frames.Hear(news);
}
