namespace Sproutmere.Engine.Tests;

public sealed class SignalBusTests
{
    private readonly SignalBus _program = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void SignalsArriveInOrderOfSubscriptionAlsoByInterfaceAndAcrossBuses()
    {
        using var scene = new SignalBus(_program);
        scene.Subscribe<ISeason>(season => _heard.Add($"any {season.Name}"));
        _program.Subscribe<Spring>(_ => _heard.Add("spring"));
        scene.Subscribe<Autumn>(_ => _heard.Add("autumn"));

        _program.Fire(new Spring());
        scene.Fire(new Autumn());
        Assert.Equal(["any spring", "spring", "any autumn", "autumn"], _heard);

        scene.Dispose();
        _program.Fire(new Spring());
        Assert.Equal("spring", _heard[^1]);
        Assert.Equal(5, _heard.Count);
    }

    [Fact]
    public void HandlersMaySubscribeUnsubscribeAndFire()
    {
        _program.Subscribe<Spring>(First);
        _program.Subscribe<Spring>(Second);
        _program.Unsubscribe<Autumn>(_ => { });

        _program.Fire(new Spring());
        Assert.Equal(["first", "autumn"], _heard);
        _program.Fire(new Spring());
        Assert.Equal(["first", "autumn", "third"], _heard);

        void First(Spring _)
        {
            _heard.Add("first");
            _program.Unsubscribe<Spring>(First);
            _program.Unsubscribe<Spring>(Second);
            _program.Subscribe<Spring>(_ => _heard.Add("third"));
            _program.Subscribe<Autumn>(_ => _heard.Add("autumn"));
            _program.Fire(new Autumn());
        }

        void Second(Spring _) => _heard.Add("second");
    }

    [Fact]
    public void WhatASceneHearsEndsWithIt()
    {
        using var loop = new GameLoop(seed: 1);
        loop.OpenPersistent(new("Program", () => [], new ProgramInstaller(_program)));
        loop.Open(new("Field", () => [], new FieldInstaller(_heard)));
        loop.Step(0);
        _program.Fire(new Spring());
        Assert.Equal(["scarecrow"], _heard);

        loop.Open(new("Barn", () => []));
        loop.Step(0);
        _program.Fire(new Spring());
        Assert.Equal(["scarecrow"], _heard);
    }

    [Fact]
    public void AComponentHearsNothingThatWouldNotEndWithIt() =>
        Assert.Throws<ArgumentException>(() => new Owl().Say("hoo", _program));

    private sealed class ProgramInstaller(SignalBus signalBus) : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Instance(signalBus);
    }

    private sealed class FieldInstaller(List<string> heard) : IInstaller
    {
        public void Install(Bindings bindings)
        {
            bindings.Instance(heard);
            bindings.Single<Scarecrow>();
        }
    }

    private sealed class Scarecrow
    {
        public Scarecrow(SignalBus signalBus, List<string> heard) => signalBus.Subscribe<Spring>(_ => heard.Add("scarecrow"));
    }

    private sealed class Owl : Component
    {
        private readonly List<string> _words = [];

        public void Say(string word, SignalBus signalBus) => signalBus.Subscribe<Spring>(_ => _words.Add(word));
    }

    private interface ISeason
    {
        string Name { get; }
    }

    private readonly record struct Spring : ISeason
    {
        public string Name => "spring";
    }

    private readonly record struct Autumn : ISeason
    {
        public string Name => "autumn";
    }
}
