using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public sealed class RigTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly Painter _painter = new();
    private readonly SKBitmap _bitmap = new(200, 200);
    private readonly SKCanvas _canvas;
    private readonly Rig _rig;

    public RigTests()
    {
        var figure = new SceneObject();
        _rig = figure.Add(new Rig { Character = Cast.Get("broccoli"), Rank = 2 });
        figure.Add<Animator>().IsMoving = true;
        figure.Transform.Point = new(100, 30);
        figure.Transform.LocalScale = new(0.5f);
        _canvas = new(_bitmap);
        _loop.Open(new("field", () => [figure]));
        _loop.Step(0.01);
    }

    public void Dispose()
    {
        _loop.Dispose();
        _painter.Dispose();
        _canvas.Dispose();
        _bitmap.Dispose();
    }

    [Fact]
    public void AFigureFadesAsOnePicture()
    {
        var solid = Draw();
        _rig.Look = new() { Alpha = 0.5f };
        var faded = Draw();

        for (var i = 0; i < solid.Length; i++)
            Assert.InRange(faded[i].Red - (solid[i].Red + SKColors.White.Red) / 2, -8, 8);
        Assert.Contains(solid, color => color.Red < 100);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void ABarrelLooksWhereTheShotWillGo(int side)
    {
        _rig.Character = Cast.Get("poacher");
        _rig.Transform.LocalScale = new(0.5f * side, 0.5f);
        _rig.Aim = _rig.Transform.Point + new Vector2(300 * side, -250);
        _rig.AimShare = 1;

        var (barrel, way) = (_rig.PlaceOf("muzzle"), _rig.Aim - _rig.PlaceOf("handFront").Translation);
        Assert.True(Vector2.Dot(Vector2.Normalize(new(barrel.M11, barrel.M12)), Vector2.Normalize(way)) > 0.99f);
    }

    [Fact]
    public void AWalkingFigureAllocatesNothing()
    {
        Draw();
        Assert.Equal(0, Garbage.Of(() => _rig.Draw(_painter)));
    }

    private SKColor[] Draw()
    {
        _canvas.Clear(SKColors.White);
        _painter.Begin(_canvas, new Matrix3x2(1, 0, 0, -1, 0, 200));
        _rig.Draw(_painter);
        return _bitmap.Pixels;
    }
}
