using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public sealed class EffectTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData("""{"Burst": 4, "At": 0.2, "Life": 0.27}""", 0.47, 0, 4, 4, 0, 0)]
    [InlineData("""{"Burst": 3, "Apart": 0.1, "Life": 0.27}""", 0.47, 3, 3, 2, 0, 0)] // those to come count as alive
    [InlineData("""{"Rate": 10, "For": 0.15, "Life": 0.27}""", 0.42, 2, 2, 1, 0, 0)]
    [InlineData("""{"Rate": 10, "Life": 0.27}""", double.PositiveInfinity, 2, 3, 3, 3, 0)]
    [InlineData("""{"Burst": 2, "Every": 0.3, "Life": 0.12}""", double.PositiveInfinity, 0, 0, 2, 2, 0)]
    [InlineData("""{"Burst": 2, "Stay": true}""", double.PositiveInfinity, 2, 2, 2, 2, 0)]
    public void ParticlesComeAndGoAsDescribedHoweverLongTheFrames(string layer, double duration, params int[] counts)
    {
        double[] moments = [0.15, 0.25, 0.35, 0.65, 1.3];
        foreach (var frame in new[] { 0.001, 0.05 })
        {
            var effect = Open(layer);
            Assert.Equal(duration, effect.Duration, 1e-6);
            effect.Play();
            effect.Play(); // of what goes on, there is only one
            if (!double.IsInfinity(duration))
                effect.Clear();
            effect.Play();

            var time = 0.0;
            for (var i = 0; i < moments.Length; i++)
            {
                if (i == moments.Length - 1)
                    effect.Stop();
                for (; time < moments[i] - 1e-6; time += frame)
                    _loop.Step(frame);
                Assert.Equal(counts[i], effect.LiveCount);
            }

            Assert.False(effect.IsAlive);
        }
    }

    [Fact]
    public void ParticlesFollowTheirObjectOrStayBehind()
    {
        var dot = """{"Picture": "fx/bit-dot", "Life": 9, "Area": "at 30 0" """;
        foreach (var (layer, isMirrored, place) in new[]
        {
            (dot + "}", false, 150),
            (dot + "}", true, 90),
            (dot + """, "Loose": true}""", false, 100),
            (dot + """, "Loose": true, "Direction": 0, "Speed": 100}""", false, 110), // for 0.1 seconds
            (dot + """, "Loose": true, "Direction": 0, "Speed": 100}""", true, 30),
            ("""{"Loose": true, "Life": 0.05, "Direction": 0, "Speed": 400, "Then": "dot"}""", false, 90),
        })
        {
            var effect = Open(layer, """
                "dot": [{"Picture": "fx/bit-dot", "Life": 9}]
                """);
            effect.IsMirrored = isMirrored;
            effect.Transform.LocalPoint = new(70, 50);
            effect.Play();
            effect.Transform.LocalPoint = new(120, 50);
            _loop.Step(0);
            for (var i = 0; i < 10; i++)
                _loop.Step(0.01);
            Assert.Equal(place, FindDot(), 1f);
        }
    }

    [Fact]
    public void AParticleLeavesAnotherEffectWhereItEnds()
    {
        var effect = Open("""{"Life": 0.1, "Then": "splash"}""", """
            "splash": [{"Burst": 3, "At": 0.1, "Life": 0.2}, {"Rate": 10, "For": 0.2, "Life": 0.1}]
            """);
        Assert.Equal(0.4f, effect.Duration, 1e-6f);
        effect.Play();
        Run(0.05);
        Assert.Equal(1, effect.LiveCount);
        Run(0.1);
        Assert.Equal(6, effect.LiveCount);
        Run(0.3);
        Assert.False(effect.IsAlive);
    }

    [Fact]
    public void AnEffectThatIsOverHidesUntilItPlaysAgain()
    {
        var library = EffectLibrary.Parse("""{"Effects": {"test": [{"Life": 0.1}]}}""");
        var effect = new SceneObject().Add(new Effect("test", library) { HidesWhenOver = true, PlaysWhenShown = true });
        _loop.Open(new("test", () => [effect]));
        var ends = 0;
        effect.Ended += () => ends++;
        Run(0.2);
        Assert.Equal((false, 1), (effect.Object.Active, ends));

        effect.Play();
        Assert.Equal(1, effect.LiveCount);
        Run(0.2);
        Assert.Equal((false, 2), (effect.Object.Active, ends));
    }

    [Fact]
    public void APoolUsesEffectsAgainAndAsNew()
    {
        var pool = new SceneObject("pool").Add<EffectPool>();
        var hero = new SceneObject("hero");
        _loop.Open(new("test", () => [pool, hero]));
        _loop.Step(0);

        var first = pool.Play("hit", new(10, 20));
        first.Tint = Color.Black;
        first.Transform.LocalScale = new(3);
        first.Ended += () => Assert.True(first.Transform.LocalScale.X == 3, "called for somebody else's play");
        hero.Add(first.Object);
        var second = pool.Play("hit", default);
        Assert.NotSame(first, second);

        Run(2);
        second = pool.Play("hit", new(30, 40));
        first = pool.Play("hit", new(30, 40));
        Assert.Equal(2, pool.Object.Children.Count);
        Assert.Equal((Color.White, new Vector2(30, 40), Vector2.One), (first.Tint, first.Transform.Point, first.Transform.Scale));

        hero.Add(first.Object);
        hero.Destroy();
        Run(2);
        Assert.True(pool.Play("hit", default).IsAlive);
        Assert.True(pool.Play("hit", default).IsAlive);
    }

    [Fact]
    public void LivelyFramesLeaveNoGarbage()
    {
        var names = new[] { "coins", "water", "storm", "hit" };
        var effects = names.Select(name => new SceneObject().Add(new Effect(name))).ToArray();
        var attractor = new SceneObject().Add<Attractor>();
        _loop.Open(new("test", () => [.. effects.Select(effect => effect.Object), attractor]));
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        using var painter = new Painter();
        foreach (var effect in effects)
            effect.Attractor = attractor;

        Assert.InRange(Garbage.Of(PlayAndDraw), 0, 2000);

        void PlayAndDraw()
        {
            _loop.Step(0.01);
            foreach (var effect in effects)
                effect.Play();
            for (var i = 0; i < 100; i++)
            {
                _loop.Step(0.01);
                painter.Begin(surface.Canvas, Matrix3x2.Identity);
                _loop.Display.Draw(painter, Matrix3x2.Identity);
            }
        }
    }

    private Effect Open(string layer, string others = "")
    {
        var library = EffectLibrary.Parse($$"""{"Effects": {"test": [{{layer}}], {{others}} } }""");
        var effect = new SceneObject().Add(new Effect("test", library));
        _loop.Open(new("test", () => [effect]));
        _loop.Step(0);
        return effect;
    }

    private void Run(double seconds)
    {
        for (; seconds > 1e-6; seconds -= 0.01)
            _loop.Step(0.01);
    }

    // The middle of what is white, from the left.
    private float FindDot()
    {
        using var bitmap = new SKBitmap(200, 100);
        using var canvas = new SKCanvas(bitmap);
        using var painter = new Painter();
        canvas.Clear();
        painter.Begin(canvas, new(1, 0, 0, -1, 0, 100));
        _loop.Display.Draw(painter, painter.View);
        canvas.Flush();
        var white = Enumerable.Range(0, 200).Where(x => bitmap.GetPixel(x, 50).Alpha > 128).ToArray();
        return (white.First() + white.Last() + 1) / 2f;
    }
}
