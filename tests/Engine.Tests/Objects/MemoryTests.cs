using System.Numerics;

namespace Sproutmere.Engine.Tests;

/// <summary>Runs alone, since the memory of the whole process counts.</summary>
[Collection(nameof(MemoryTests))]
[CollectionDefinition(nameof(MemoryTests), DisableParallelization = true)]
public sealed class MemoryTests : IDisposable
{
    private const int Objects = 10_000;

    private readonly GameLoop _loop = new(seed: 1);

    public MemoryTests() => _loop.Open(new("Farm", () => [], new FarmInstaller()));

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void ObjectsLeaveNothingBehind()
    {
        Live(frames: 1); // lists grow to their size once
        var before = GC.GetTotalMemory(forceFullCollection: true);
        var first = Live(frames: 600);
        var after = GC.GetTotalMemory(forceFullCollection: true);

        Assert.False(first.IsAlive);
        Assert.InRange(after - before, long.MinValue, 40 * Objects); // less than the smallest thing for each
    }

    private WeakReference Live(int frames)
    {
        _loop.Step(0);
        using var _ = _loop.Enter();
        var objects = Enumerable.Range(0, Objects).Select(i => _loop.Scene.Add(Seedling.Template(i))).ToArray();
        for (var i = 0; i < frames; i++)
            _loop.Step(1 / 60.0);

        var first = new WeakReference(objects[0]);
        var signalBus = objects[0].Get<Seedling>().SignalBus;
        Assert.Equal(frames, objects[0].Get<Seedling>().Updates);
        foreach (var thing in objects)
            thing.Destroy();
        _loop.Step(1 / 60.0);
        _loop.Step(1 / 60.0); // tweens and waits hear of it now
        signalBus.Fire(new Rain());
        return first;
    }

    /// <summary>Does all that could hold an object: signals, waits, tweens, callbacks, pictures.</summary>
    private sealed class Seedling : Component
    {
        public SignalBus SignalBus { get; private set; }
        public int Updates { get; private set; }

        public static SceneObject Template(int number)
        {
            var seedling = new SceneObject($"Seedling {number}");
            seedling.Transform.LocalPoint = new(number % 100, number / 100);
            seedling.Add<Seedling>();
            seedling.Add(new SceneObject("Leaf")).Add(new Sprite { Picture = Art.Get("icons/gem") });
            return seedling;
        }

        public void Construct(SignalBus signalBus)
        {
            SignalBus = signalBus;
            signalBus.Subscribe<Hail>(_ => Object.Destroy()); // which never comes
        }

        protected override void OnEnabled()
        {
            SignalBus.Subscribe<Rain>(OnRain);
            Transform.ScaleTo(1.2f, 1).Loops(-1, LoopType.Yoyo);
            Sway().Forget();
        }

        protected override void OnUpdate() => Updates++;

        protected override void OnDisabled() => SignalBus.Unsubscribe<Rain>(OnRain);

        private void OnRain(Rain _) => Transform.LocalPoint += Vector2.UnitY;

        private async Task Sway()
        {
            while (true)
                await this.Seconds(2);
        }
    }

    private readonly record struct Rain;

    private readonly record struct Hail;

    private sealed class FarmInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single(() => new SignalBus());
    }
}
