using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public sealed class PainterTests : IDisposable
{
    private const string Flag = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -30 40 40" width="40" height="40">
        <rect x="-10" y="-30" width="20" height="20" fill="#FF0000"/><rect x="10" y="-30" width="20" height="20" fill="#00FF00"/>
        <rect x="-10" y="-10" width="20" height="20" fill="#0000FF"/>
        </svg>
        """;

    private readonly TestFolder _folder = new();
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(200, 200));
    private readonly Painter _painter = new();
    private readonly Picture _flag;

    public PainterTests()
    {
        _folder.Write("flag.svg", Flag);
        _flag = new(_folder.PathOf("flag")); // red and green above blue and nothing
        Begin();
    }

    [Fact]
    public void APictureStandsOnItsPivotAndTurnsLeft()
    {
        Assert.Equal((new Vector2(40), new Vector2(10)), (_flag.Size, _flag.Pivot));

        _painter.Draw(_flag, Matrix3x2.CreateTranslation(50, 50));
        Assert.Equal(["#FF0000FF", "#00FF00FF", "#0000FFFF", "#00000000"], ColorsAt((45, 75), (75, 75), (45, 45), (75, 45)));

        _painter.Draw(_flag, Matrix3x2.CreateRotation(MathF.PI / 2) * Matrix3x2.CreateTranslation(150, 50));
        Assert.Equal(["#00FF00FF", "#FF0000FF", "#0000FFFF"], ColorsAt((125, 75), (125, 45), (155, 45)));
    }

    [Fact]
    public void LooksChangeOnlyThePicturesOwnShape()
    {
        var looks = new (Look Look, string Color)[]
        {
            (new() { Tint = new(0.5f, 1, 1) }, "#800000FF"),
            (new() { Flash = Color.White.WithAlpha(0.5f) }, "#FF8080FF"),
            (new() { Grey = 1 }, "#363636FF"),
            (new() { Tint = Color.Black, Flash = Color.White }, "#FFFFFFFF"),
            (new() { Shine = 0.001f, Tint = new(0, 1, 1) }, "#000000FF"),
        };
        foreach (var (look, color) in looks)
        {
            Begin();
            _painter.Draw(_flag, Matrix3x2.CreateTranslation(50, 50), look);
            Assert.Equal([color, "#00000000"], ColorsAt((45, 75), (75, 45)));
        }
    }

    [Fact]
    public void ASlicedPictureKeepsItsCorners()
    {
        var button = Art.Get("ui/button-primary");
        _painter.Draw(button, new Box(0, 200 - button.Size.Y, button.Size.X, button.Size.Y), Matrix3x2.Identity);
        var corner = Corner();
        Assert.True(corner.Distinct().Count() > 10);

        Begin();
        _painter.Draw(button, new Box(0, 0, 180, 200), Matrix3x2.Identity);
        Assert.Equal(corner, Corner());

        string[] Corner() => ColorsAt([.. from i in Enumerable.Range(1, 58) select (i, 200 - i)]);
    }

    [Fact]
    public void WhatReachesIntoAClipIsDrawnUpToItsEdge()
    {
        var (random, text, inside) = (new Random(1), new TextBlock { Text = "Carrot" }, 0);
        for (var i = 0; i < 400; i++)
        {
            var place = Matrix3x2.CreateScale(random.NextSingle() * 2 - 1, 1) * Matrix3x2.CreateRotation(random.NextSingle() * MathF.Tau)
                * Matrix3x2.CreateTranslation(random.Next(200), random.Next(200));
            Begin();
            _painter.BeginClip(new(80, 80, 40, 40), Matrix3x2.Identity);
            DrawThing(i, place);
            _painter.EndClip();
            var clipped = Pixels();

            // The painter doesn't know of this clip, so it leaves nothing out.
            Begin();
            _surface.Canvas.Save();
            _surface.Canvas.ResetMatrix();
            _surface.Canvas.ClipRect(new(80, 80, 120, 120));
            DrawThing(i, place);
            _surface.Canvas.Restore();
            Assert.True(clipped.AsSpan().SequenceEqual(Pixels()), $"Thing {i} at {place}");
            inside += clipped.AsSpan().ContainsAnyExcept((byte)0) ? 1 : 0;
        }

        Assert.InRange(inside, 50, 350);

        void DrawThing(int i, in Matrix3x2 place)
        {
            if (i % 3 == 0)
                _painter.Draw(_flag, place, new() { Outline = Color.White });
            else if (i % 3 == 1)
                _painter.Draw(_flag, new Box(0, 0, 15, 30), place);
            else
                _painter.Draw(text, place);
        }

        byte[] Pixels() => _surface.PeekPixels().GetPixelSpan().ToArray();
    }

    [Fact]
    public void AClipInAFadingLayerHidesNothingThatComesLater()
    {
        _painter.Alpha = 0.5f;
        _painter.BeginLayer(new(0, 0, 20, 20), Matrix3x2.Identity);
        _painter.BeginClip(new(0, 0, 10, 10), Matrix3x2.Identity);
        _painter.EndClip();
        _painter.EndLayer();
        _painter.Alpha = 1;

        _painter.Draw(_flag, Matrix3x2.CreateTranslation(150, 150));
        Assert.Equal(["#FF0000FF"], ColorsAt((145, 175)));
    }

    [Fact]
    public void FramesAllocateNothing()
    {
        var stamps = new Stamp[] { new(_flag, new(20, 20), 30, 1, Color.White) };
        Assert.Equal(0, Garbage.Of(DrawFrame));

        void DrawFrame()
        {
            Begin();
            _painter.Draw(_flag, Matrix3x2.Identity);
            _painter.Draw(_flag, Matrix3x2.CreateScale(0.001f));
            _painter.Draw(_flag, Matrix3x2.Identity, new Look { Tint = Color.Black, Grey = 0.5f, Outline = Color.White });
            _painter.Draw(_flag, new Box(0, 0, 90, 20), Matrix3x2.Identity, default, new(FillFrom.TopClockwise, 0.3f));
            _painter.Draw(stamps, Matrix3x2.Identity);
            _painter.DrawBox(new(0, 0, 10, 10), Color.White, Matrix3x2.Identity, corner: 3);
        }
    }

    /// <summary>A window draws in time, but no figure may come in pieces.</summary>
    [Fact]
    public void ManyNewPicturesAreAllThereInTheirFirstFrame()
    {
        _painter.IsInTime = true;
        Begin();
        for (var i = 0; i < 25; i++)
        {
            _folder.Write($"flag{i}.svg", Flag);
            _painter.Draw(new Picture(_folder.PathOf($"flag{i}")), Matrix3x2.CreateTranslation(10 + i % 5 * 40, 10 + i / 5 * 40));
        }

        Assert.All(ColorsAt([.. from i in Enumerable.Range(0, 25) select (5 + i % 5 * 40, 35 + i / 5 * 40)]), color => Assert.Equal("#FF0000FF", color));
    }

    /// <summary>Also in another size of the window: nothing scrolls into it in the pixels of the old one.</summary>
    [Fact]
    public void WhatLiesBesideTheViewIsReadyBeforeItIsSeen()
    {
        foreach (var density in new[] { 1.31f, 1.32f }) // of no other test
        {
            _painter.IsInTime = false; // it takes the new size at once
            _painter.Begin(_surface.Canvas, new(density, 0, 0, -density, 0, 200));
            _painter.IsInTime = true;
            Assert.True(SpinWait.SpinUntil(() => DrawBesideTheView(density), TimeSpan.FromSeconds(30)), $"Density {density}");
        }

        bool DrawBesideTheView(float density)
        {
            _painter.Draw(_flag, Matrix3x2.CreateTranslation(900, 0));
            return _flag.Find(density, density) != null;
        }
    }

    /// <summary>Or those of all other sizes of the window could never go.</summary>
    [Fact]
    public void PixelsThatServeForAMomentAreTheLatest()
    {
        foreach (var (density, use) in new[] { (1.1f, 1), (1.2f, 7), (1, 3) })
            _flag.Add(new(new AtlasPage(new(1, 1), density) { LastUse = use }, default, default, density, density));
        Assert.All([0.5f, 1.05f, 2], scale => Assert.Equal(1.2f, _flag.FindAny(scale).Density));
    }

    [Fact]
    public void WhatNobodyDrawsGivesItsMemoryBackAndComesAgain()
    {
        const float density = 1.37f; // of no other test, so that nobody else draws from the same page
        var view = new Matrix3x2(density, 0, 0, -density, 0, 200);
        _painter.Begin(_surface.Canvas, view);
        _painter.Draw(_flag, Matrix3x2.CreateTranslation(50, 50));
        Assert.NotNull(_flag.Find(density, density));

        Art.DropUnused();
        Assert.NotNull(_flag.Find(density, density));
        for (var i = 0; i < 400; i++)
            _painter.Begin(_surface.Canvas, view);
        Art.DropUnused();
        Assert.Null(_flag.Find(density, density));

        _surface.Canvas.Clear();
        _painter.Draw(_flag, Matrix3x2.CreateTranslation(50, 50));
        Assert.Equal(["#FF0000FF"], ColorsAt(((int)(45 * density), (int)(75 * density))));
    }

    [Fact]
    public void PaintersOnManyThreadsShareTheAtlas()
    {
        var names = Directory.EnumerateFiles(Path.Combine(AppFolders.Content, "art", "icons", "stat")).Select(Path.GetFileNameWithoutExtension).ToArray();
        var frames = new byte[8][];
        Parallel.For(0, frames.Length, i =>
        {
            using var surface = SKSurface.Create(new SKImageInfo(700, 700));
            using var painter = new Painter();
            painter.Begin(surface.Canvas, new(0.7f, 0, 0, -0.7f, 0, 700));
            for (var j = 0; j < names.Length; j++)
                painter.Draw(Art.Get("icons/stat/" + names[j]), Matrix3x2.CreateTranslation(80 + j % 7 * 140, 80 + j / 7 * 140));
            using var pixels = surface.PeekPixels();
            frames[i] = pixels.GetPixelSpan().ToArray();
        });

        Assert.Contains(frames[0], part => part != 0);
        Assert.All(frames, frame => Assert.Equal(frames[0], frame));
    }

    public void Dispose()
    {
        _painter.Dispose();
        _surface.Dispose();
        _folder.Dispose();
    }

    private void Begin()
    {
        _surface.Canvas.Clear();
        _painter.Begin(_surface.Canvas, new(1, 0, 0, -1, 0, 200));
    }

    private string[] ColorsAt(params (int X, int Y)[] points)
    {
        using var pixels = _surface.PeekPixels();
        return [.. points.Select(point => pixels.GetPixelColor(point.X, 199 - point.Y)).Select(color =>
            new Color(color.Red / 255f, color.Green / 255f, color.Blue / 255f, color.Alpha / 255f).ToString())];
    }
}
