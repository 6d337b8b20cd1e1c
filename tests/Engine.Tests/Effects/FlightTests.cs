namespace Sproutmere.Engine.Tests;

public sealed class FlightTests : IDisposable
{
    private static readonly EffectLibrary Library = EffectLibrary.Parse("""
        {"Effects": {"coins": [{"Burst": 3, "Apart": 0.05, "Flight": 0.6, "Speed": 300}, {"Stay": true}]}}
        """);

    private readonly GameLoop _loop = new(seed: 1);
    private readonly Attractor _counter = new();
    private readonly Effect _coins = new("coins", Library);
    private readonly SceneObject _popup = new("popup", new UiRect());
    private readonly List<string> _calls = [];

    public FlightTests()
    {
        _popup.Add(new SceneObject("coins")).Add(_coins);
        _popup.Add(new SceneObject("counter")).Add(_counter);
        _counter.Transform.LocalPoint = new(400, 900);
        _coins.Attractor = _counter;
        _loop.Open(new("test", () => [UiParts.Canvas(0, _popup)]));
        _loop.Step(0);
    }

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void EveryArrivalIsToldWhileTheParticleLives()
    {
        var moments = new List<double>();
        _counter.Arrived += effect =>
        {
            Assert.True(effect.LiveCount > 0);
            moments.Add(Math.Round(_loop.Time.UnscaledSeconds, 2));
        };
        _coins.Emit(3);
        Run(1);
        Assert.Equal([0.6, 0.65, 0.7], moments);

        _coins.Emit(1);
        Run(1);
        Assert.Equal(4, moments.Count);
    }

    [Fact]
    public void EachCallerHearsOfItsOwnParticles()
    {
        Throw("first");
        Run(0.3);
        Throw("second");
        Run(0.35);
        Assert.Equal(["first"], _calls);
        Run(0.3);
        Assert.Equal(["first", "second"], _calls);
    }

    [Fact]
    public void AnAttractorMayBeSlowOrLarge()
    {
        _counter.TopSpeed = 1000;
        Throw("slow");
        Run(1.5);
        Assert.Empty(_calls);
        Run(1);
        Assert.Equal(["slow"], _calls);

        _counter.TopSpeed = float.PositiveInfinity;
        _counter.Radius = 500;
        Throw("near");
        Run(0.5);
        Assert.Equal(["slow", "near"], _calls);
    }

    public static TheoryData<string, Action<FlightTests>> Ends => new()
    {
        { "cleared", test => test._coins.Clear() },
        { "hidden", test => test._popup.Active = false },
        { "switched off", test => test._coins.Enabled = false },
        { "destroyed", test => test._popup.Destroy() },
        { "a new scene", test => test._loop.Open(new("next", () => [])) },
        { "the game ends", test => test._loop.Dispose() },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void NobodyWaitsForAParticleThatIsGone(string way, Action<FlightTests> end)
    {
        Throw("first");
        Throw("second");
        Run(0.1);
        end(this);
        if (way != "the game ends")
            _loop.Step(0.01);
        Assert.Equal(["first", "second"], _calls);
    }

    [Fact]
    public void NobodyWaitsForAParticleThatNeverCame()
    {
        _coins.Play(); // something stays for ever
        Run(1);
        _coins.WhenArrived(() => _calls.Add("none"));
        _coins.Emit(0);
        Run(0.02);
        Assert.Equal(["none"], _calls);

        _popup.Active = false;
        Throw("hidden");
        Assert.Equal(["none", "hidden"], _calls);
        Assert.Equal(0, _coins.LiveCount);
    }

    [Fact]
    public void CoinsFlyOnWhileTheGameIsPausedOrTheirCounterIsGone()
    {
        _loop.Time.Scale = 0;
        _counter.Object.Destroy();
        Throw("paused");
        Run(0.7);
        Assert.Equal(["paused"], _calls);
    }

    [Fact]
    public void AFaultOfOneDoesNotKeepTheOthersWaiting()
    {
        var faults = new List<Exception>();
        _loop.FaultHandler = faults.Add;
        _coins.WhenArrived(() => throw new InvalidOperationException());
        Throw("second");
        var arrivals = 0;
        _counter.Arrived += _ => arrivals++;
        Run(1);
        Assert.Equal(["second"], _calls);
        Assert.Equal((1, 2), (faults.Count, arrivals));
    }

    [Fact]
    public void WhoIsCalledMayThrowAgain()
    {
        _coins.WhenArrived(() =>
        {
            _coins.Clear();
            Throw("again");
        });
        _coins.Emit(3);
        Run(0.65);
        Assert.Empty(_calls);
        Run(0.7);
        Assert.Equal(["again"], _calls);
        Assert.False(_coins.IsAlive);
    }

    private void Throw(string name)
    {
        _coins.WhenArrived(() => _calls.Add(name));
        _coins.Emit(2);
    }

    private void Run(double seconds)
    {
        for (; seconds > 1e-6; seconds -= 0.01)
            _loop.Step(0.01);
    }
}
