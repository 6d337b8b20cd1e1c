namespace Sproutmere.Engine.Tests;

public sealed class LifeCycleTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _diary = [];

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void ASceneStartsInTheOrderThatFeaturesRelyOn()
    {
        var sleeper = new SceneObject("sleeper") { Active = false };
        sleeper.Add(new Witness("sleeper", _diary));
        var child = new SceneObject("child");
        child.Add(new Witness("child", _diary));
        var top = new SceneObject("top");
        top.Add(new Witness("top", _diary));
        top.Add(child);

        _loop.Open(new("farm", () => [sleeper, top], new FarmInstaller(_diary)));
        _loop.Step(0.01);

        Assert.Equal(
        [
            "barn made", "sleeper construct", "top construct", "child construct",
            "top created", "child created", "top enabled", "child enabled",
            "barn initialize", "top started", "child started", "barn tick", "top update", "child update",
        ], _diary);

        _diary.Clear();
        sleeper.Active = true;
        sleeper.Active = true;
        sleeper.Active = false;
        _loop.Step(0.01);
        sleeper.Active = true;
        Assert.Equal(["sleeper created", "sleeper enabled", "sleeper disabled", "barn tick", "top update", "child update", "sleeper enabled"], _diary);
    }

    /// <summary>The cards after a wave that ends just as the player opens the settings would come over them.</summary>
    [Fact]
    public void WhatEndsInTheFrameThatStopsTheGameWaits()
    {
        _loop.Back.Enter(Open().Add(new Group()), () => _loop.Time.Scale = 0);
        _loop.Tweens.After(0.01f, () => _diary.Add("wave over"));
        _loop.Input.Press(Key.Escape);
        _loop.Step(0.01);
        Assert.Empty(_diary);

        _loop.Time.Scale = 1;
        _loop.Step(0.01);
        Assert.Equal(["wave over"], _diary);
    }

    [Fact]
    public void ADestroyedObjectIsGoneAtOnceAndSaysGoodbyeAtTheEndOfTheFrame()
    {
        var field = Open();
        var plant = field.Add(new SceneObject("plant"));
        var witness = plant.Add(new Witness("plant", _diary));
        var hidden = plant.Add(new SceneObject("hidden") { Active = false }).Add(new Witness("hidden", _diary));
        _diary.Clear();

        plant.Destroy();
        Assert.False(plant.Exists());
        Assert.False(witness.Exists());
        Assert.False(hidden.Exists());
        Assert.Null(field.Find<Witness>());
        Assert.Empty(_diary);

        _loop.Step(0.01);
        Assert.Equal(["plant disabled", "plant destroyed", "hidden destroyed"], _diary);
        Assert.Empty(field.Children);
    }

    [Fact]
    public void CallbacksMayDestroyAddAndMoveObjects()
    {
        var field = Open();
        var old = field.Add(new SceneObject("old"));
        old.Add(new Witness("old", _diary));
        var maker = field.Add(new SceneObject("maker"));
        maker.Add(new Witness("maker", _diary)
        {
            Updated = () =>
            {
                old.Destroy();
                field.Add(new SceneObject("new")).Add(new Witness("new", _diary));
                maker.Active = false;
            },
        });
        field.Add(new SceneObject("last")).Add(new Witness("last", _diary));
        _diary.Clear();

        _loop.Step(0.01);
        _loop.Step(0.01);

        Assert.Equal(
        [
            "old started", "maker started", "last started", "old update", "maker update",
            "new construct", "new created", "new enabled", "maker disabled", "last update", "old disabled", "old destroyed",
            "new started", "last update", "new update",
        ], _diary);
    }

    [Fact]
    public void AFaultIsHandedOverAndTheOthersGoOn()
    {
        var faults = new List<string>();
        _loop.FaultHandler = fault => faults.Add(fault.Message);
        var field = Open();
        field.Add(new SceneObject()).Add(new Witness("bad", _diary) { Updated = () => throw new InvalidOperationException("rotten") });
        field.Add(new SceneObject()).Add(new Witness("good", _diary));

        _loop.Step(0.01);

        Assert.Equal(["rotten"], faults);
        Assert.Contains("good update", _diary);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASceneThatCannotOpenLeadsToItsFallback(bool isBuilt)
    {
        var faults = new List<string>();
        _loop.FaultHandler = fault => faults.Add(fault.Message);
        Open();
        var bad = new SceneObject();
        _loop.SceneOpened += scene => _ = scene.Name == "home" ? 0 : throw new InvalidOperationException("rotten");
        _loop.Open(new("bad", () => isBuilt ? [bad] : throw new InvalidOperationException("rotten")) { Fallback = new("home", () => []) });

        _loop.Step(0.01);

        Assert.Equal(["rotten"], faults);
        Assert.Equal("home", _loop.Scene.Name);
        Assert.Equal(isBuilt, bad.IsDestroyed);
    }

    [Fact]
    public void NeitherAServiceNorAnEndCanStopTheGame()
    {
        var faults = new List<string>();
        _loop.FaultHandler = fault => faults.Add(fault.Message);
        var (bad, good) = (new SceneObject("bad").Add(new Witness("bad", null) { Destroyed = Fail }), new SceneObject("good").Add(new Witness("good", _diary)));
        _loop.Open(new("farm", () => [bad, good], new BrokenInstaller(Fail), new FarmInstaller(_diary)));
        _loop.WindowChanged += _ => Fail();

        _loop.Step(0.01);
        bad.Object.Destroy();
        good.Object.Destroy();
        _loop.Step(0.01);
        _loop.Step(0.01);
        _loop.Hear(WindowNews.Closing);

        Assert.Equal(6, faults.Count); // the service at its start and in each frame, one end, the window
        Assert.Contains("barn initialize", _diary);
        Assert.Equal(3, _diary.Count(line => line == "barn tick"));
        Assert.Contains("good destroyed", _diary);

        static void Fail() => throw new InvalidOperationException("rotten");
    }

    [Fact]
    public void TenThousandObjectsLeaveNothingBehind()
    {
        var field = Open();
        var weak = Fill(field);
        for (var frame = 0; frame < 60; frame++)
            _loop.Step(0.01);
        field.DestroyChildren();
        _loop.Step(0.01);
        _loop.Step(0.01);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();

        Assert.Equal(0, weak.Count(reference => reference.IsAlive));

        WeakReference[] Fill(SceneObject parent) =>
            [.. Enumerable.Range(0, 10_000).Select(_ => new WeakReference(parent.Add(new SceneObject()).Add(new Witness("x", null))))];
    }

    private SceneObject Open()
    {
        var field = new SceneObject("field");
        _loop.Open(new("farm", () => [field]));
        _loop.Step(0.01);
        return field;
    }

    private sealed class Witness(string name, List<string> diary) : Component
    {
        public Action Updated { get; init; }
        public Action Destroyed { get; init; }

        public void Construct() => diary?.Add($"{name} construct");
        protected override void OnCreated() => diary?.Add($"{name} created");
        protected override void OnEnabled() => diary?.Add($"{name} enabled");
        protected override void OnStarted() => diary?.Add($"{name} started");
        protected override void OnDisabled() => diary?.Add($"{name} disabled");

        protected override void OnDestroyed()
        {
            diary?.Add($"{name} destroyed");
            Destroyed?.Invoke();
        }

        protected override void OnUpdate()
        {
            diary?.Add($"{name} update");
            Updated?.Invoke();
        }
    }

    private sealed class FarmInstaller(List<string> diary) : IInstaller
    {
        public void Install(Bindings bindings)
        {
            bindings.Instance(diary);
            bindings.Single<Barn>();
        }
    }

    private sealed class BrokenInstaller(Action fail) : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Instance(new BrokenMill(fail));
    }

    private sealed class BrokenMill(Action fail) : IInitializable, ITickable
    {
        public void Initialize() => fail();

        public void Tick() => fail();
    }

    private sealed class Barn : IInitializable, ITickable
    {
        private readonly List<string> _diary;

        public Barn(List<string> diary)
        {
            _diary = diary;
            _diary.Add("barn made");
        }

        public void Initialize() => _diary.Add("barn initialize");

        public void Tick() => _diary.Add("barn tick");
    }
}
