using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class ScrollViewTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject[] _rows = [.. Enumerable.Range(0, 20).Select(_ => UiParts.Area().Size(300, 100))];
    private readonly ScrollView _list;
    private readonly ScrollView _strip;

    public ScrollViewTests()
    {
        var cards = UiParts.Row(0, [.. Enumerable.Range(0, 10).Select(_ => UiParts.Area().Size(100, 100))]);
        _strip = UiParts.ScrollSideways(cards).Size(300, 100);
        _list = UiParts.Scroll(UiParts.Column(0, [_strip, .. _rows])).Size(300, 600).At(left: 0, bottom: 0);

        _loop.Open(new("test", () => [UiParts.Canvas(order: 0, _list)]));
        Run(0.1f);
    }

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void ADragMovesTheListGlidesOnAndComesBackFromTooFar()
    {
        Assert.Equal(1, Shown);
        Drag(new(150, 100), new(0, 400));
        var released = Shown;
        Assert.InRange(1 - released, 360f / 1500, 400f / 1500);
        Run(0.2f);
        Assert.True(Shown < released - 0.05f, $"stopped at {Shown}");

        _list.NormalizedPosition = Vector2.One;
        Drag(new(150, 100), new(0, -400), steps: 40);
        Assert.InRange(Shown, 1.05f, 1.2f); // the further, the harder
        Run(1);
        Assert.Equal(1, Shown);
    }

    [Fact]
    public void ItIsPulledAndGlidesOnlyAsFarAsThereIsRoom()
    {
        const float length = 1500;
        (_list.RoomAbove, _list.RoomBelow) = (0, 30);
        var (least, most) = (1f, 0f);
        _list.Scrolled += () => (least, most) = (MathF.Min(least, Shown), MathF.Max(most, Shown));
        _list.NormalizedPosition = new(0, 0.9f);
        Drag(new(150, 100), new(0, -400));
        Run(1);
        _list.NormalizedPosition = new(0, 0.1f);
        Drag(new(150, 100), new(0, 500), steps: 3);
        Run(1);
        Assert.Equal(1, most, 0.0001f);
        Assert.Equal(-30 / length, least, 0.0001f);
        Assert.Equal(0, Shown, 0.0001f);
    }

    [Fact]
    public void TheDirectionOfADragChoosesBetweenNestedLists()
    {
        Drag(new(150, 550), new(-100, 20));
        Assert.True(_strip.NormalizedPosition.X > 0.1f);
        Assert.Equal(1, Shown);

        Drag(new(150, 550), new(20, 100));
        Assert.True(Shown < 0.99f);
    }

    [Fact]
    public void TheWheelTurnsTheListAlsoOverAStripThatRunsSideways()
    {
        _loop.Input.MovePointer(new(150, 550));
        _loop.Input.TurnWheel(-3);
        Run(1);
        Assert.Equal(480f / 1500, 1 - Shown, 0.002f);
        Assert.Equal(0, _strip.NormalizedPosition.X);

        _loop.Input.TurnWheel(-30);
        Run(2);
        Assert.Equal(0, Shown);
    }

    [Fact]
    public void ARowIsBroughtToTheMiddleAndTheListHoldsStillWhenItGrows()
    {
        _list.Show(_rows[9]);
        Run(0.1f);
        Assert.Equal(300, _rows[9].ScreenBox.Centre.Y, 0.5f);

        _list.Content.Object.With(UiParts.Area().Size(300, 500));
        Run(0.1f);
        Assert.Equal(300, _rows[9].ScreenBox.Centre.Y, 0.5f);

        var moves = 0;
        _list.Scrolled += () => moves++;
        _list.Show(_rows[0], seconds: 0.3f);
        Run(0.5f);
        Assert.Equal(1, Shown);
        Assert.InRange(moves, 25, 35);
    }

    private float Shown => _list.NormalizedPosition.Y;

    private void Drag(Vector2 from, Vector2 way, int steps = 10)
    {
        _loop.Input.MovePointer(from);
        _loop.Input.Press();
        Run(0.03f);
        for (var i = 1; i <= steps; i++)
        {
            _loop.Input.MovePointer(from + way * i / steps);
            _loop.Step(0.01);
        }

        _loop.Input.Release();
        _loop.Step(0.01);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < seconds / 0.01f; i++)
            _loop.Step(0.01);
    }
}
