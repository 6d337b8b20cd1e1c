using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CollectionTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(new[] { 0, 0, 5 }, 0, 0, 1000)]
    [InlineData(new[] { 0, 0 }, 0, 1000)]
    [InlineData(new[] { 1, 3 }, 250, 750)]
    public void ItemsAreDrawnByTheirWeight(int[] weights, params int[] expected)
    {
        using var _ = _loop.Enter();
        var drawn = new int[weights.Length];
        var items = Enumerable.Range(0, weights.Length).ToArray();
        for (var i = 0; i < 1000; i++)
            drawn[items.GetWeightedRandom(item => weights[item])]++;
        Assert.All(drawn.Zip(expected), pair => Assert.InRange(pair.First, pair.Second - 50, pair.Second + 50));
    }

    [Fact]
    public void APoolGivesOutWhatIsSwitchedOffAndStillThere()
    {
        var parent = new SceneObject("pool");
        _loop.Open(new("test", () => [parent]));
        _loop.Step(0);
        using var _ = _loop.Enter();
        var made = 0;
        var pool = new Pool<Camera>(Template, parent, amount: 2, onInstantiated: _ => made++);

        var first = pool.Pop();
        first.Object.Active = true;
        var second = pool.Pop();
        Assert.NotSame(first, second);

        second.Object.Destroy();
        Assert.Equal(2, made);
        pool.Pop().Object.Active = true;
        Assert.Equal(3, made);

        first.Object.Active = false;
        Assert.Same(first, pool.Pop());

        static SceneObject Template()
        {
            var thing = new SceneObject("copy");
            thing.Add<Camera>();
            return thing;
        }
    }
}
