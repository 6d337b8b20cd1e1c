using System.Numerics;

namespace Sproutmere.Engine.Tests;

public class ViewportTests
{
    [Theory]
    [InlineData(1080, 1920, 0, 0, 1080, 1920)]
    [InlineData(2160, 1920, -540, 0, 2160, 1920)] // room at the sides
    [InlineData(540, 1920, 0, -960, 1080, 3840)] // room above and below
    public void TheScreenLiesInTheMiddle(int width, int height, float x, float y, float wholeWidth, float wholeHeight)
    {
        var viewport = new Viewport(width, height);

        Assert.Equal(new Box(x, y, wholeWidth, wholeHeight), viewport.Whole);
        Assert.Equal(new Vector2(width, height) / 2, Vector2.Transform(Screen.Centre, viewport.ToPixels));
        Assert.Equal(new Vector2(x, y + wholeHeight), viewport.ToUnits(Vector2.Zero));
    }
}
