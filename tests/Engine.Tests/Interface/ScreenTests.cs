using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public sealed class ScreenTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly RewardsPopup _popup = RewardsPopup.Template();
    private readonly Painter _painter = new();
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(540, 960));

    public ScreenTests()
    {
        _loop.Open(new("test", () => [UiParts.Canvas(order: 0, _popup)]));
        _loop.Step(0.01);
    }

    public void Dispose()
    {
        _loop.Dispose();
        _painter.Dispose();
        _surface.Dispose();
    }

    [Fact]
    public void AScreenIsATreeWhosePartsStandInFields()
    {
        _loop.Pointer.Click(_popup.Object.FindAll<Label>().First(label => label.Text == "Collect"));
        Assert.Equal("collected", _popup.Answer);
    }

    [Fact]
    public void AStillScreenLeavesNoGarbage()
    {
        Assert.InRange(Garbage.Of(DrawFrames), 0, 1000);

        void DrawFrames()
        {
            for (var i = 0; i < 50; i++)
                DrawFrame();
        }
    }

    [Fact]
    public void AFadedGroupShowsNothingThatWasHidden()
    {
        var ribbon = PixelOfTheRibbonOverTheFrame();
        _popup.Object.Add(new Group { Alpha = 0.5f });
        var faded = PixelOfTheRibbonOverTheFrame();
        Assert.Equal(ribbon.Red / 2f, faded.Red, 1f);
        Assert.Equal(ribbon.Green / 2f, faded.Green, 1f);

        _popup.Object.Get<Group>().Alpha = 0;
        Assert.Equal(SKColors.Black, PixelOfTheRibbonOverTheFrame());
    }

    [Fact]
    public void WhatAFilledScreenCoversIsOnlyDrawnWhileThatFades()
    {
        var ribbon = PixelOfTheRibbonOverTheFrame();
        var cover = UiParts.Canvas(order: 1).Also(new Group());
        cover.IsFilled = true;
        _loop.Scene.Add(cover.Object);
        Assert.Equal(SKColors.Black, PixelOfTheRibbonOverTheFrame());
        cover.Object.Get<Group>().Alpha = 0.9f;
        Assert.Equal(ribbon, PixelOfTheRibbonOverTheFrame());
        _loop.Display.ShowsOnlyWorld = true;
        Assert.Equal(SKColors.Black, PixelOfTheRibbonOverTheFrame());
    }

    [Theory]
    [InlineData(8)]
    [InlineData(-8)]
    public void AJoltBaresNoEdge(float jolt)
    {
        _loop.Scene.Add(UiParts.Canvas(order: 1, UiParts.Patch(Color.White).Fill()).Object);
        _loop.Display.Jolt = new(0, jolt);
        DrawFrame();
        var pixels = _surface.PeekPixels();
        Assert.Equal((SKColors.White, SKColors.White), (pixels.GetPixelColor(270, 0), pixels.GetPixelColor(270, 959)));
    }

    [Fact]
    public void WhatIsCarriedIntoTheWorldStandsBeforeTheScreen()
    {
        _loop.Scene.Add(new SceneObject("camera").Also(new Camera { Size = 9.6f })); // 100 screen units a world unit
        _loop.Scene.Add(UiParts.Canvas(order: 1, UiParts.Patch(Color.White).Fill()).Object);
        _loop.Scene.Add(new SceneObject("hand").Also(new Canvas { InWorld = true, IsCarried = true, Order = 2 })
            .With(UiParts.Patch(Color.Black).Size(2)));
        DrawFrame();
        var pixels = _surface.PeekPixels();
        Assert.Equal((SKColors.Black, SKColors.White), (pixels.GetPixelColor(310, 480), pixels.GetPixelColor(330, 480)));
    }

    private SKColor PixelOfTheRibbonOverTheFrame()
    {
        _surface.Canvas.Clear(SKColors.Black);
        DrawFrame();
        return _surface.PeekPixels().GetPixelColor(140, 200);
    }

    private void DrawFrame()
    {
        _loop.Step(0.01);
        _painter.Begin(_surface.Canvas, new Viewport(540, 960).ToPixels);
        _loop.Display.Draw(_painter, _painter.View);
    }
}
