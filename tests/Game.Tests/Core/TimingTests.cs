using Core;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class TimingTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void APauseDoesNotCountTowardsAnInterval()
    {
        using var _ = _loop.Enter();
        var interval = new IntervalChecker(2);
        Assert.True(interval.IsReady());

        interval.Update();
        Run(1);
        interval.Pause();
        Run(5);
        Assert.False(interval.IsReady());
        interval.Unpause();
        Assert.Equal(0.5f, interval.Ratio(), 0.01f);
        Run(0.9);
        Assert.False(interval.IsReady());
        Run(0.2);
        Assert.True(interval.IsReady());
    }

    /// <summary>Or nobody would attack a little faster on a slow computer.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    public void AnIntervalThatEndsWithinAFrameIsNoLonger(int framesPerSecond)
    {
        using var _ = _loop.Enter();
        var interval = new IntervalChecker(0.95f);
        var count = 0;
        for (var frame = 0; frame < 50 * framesPerSecond; frame++)
        {
            _loop.Step(1.0 / framesPerSecond);
            if (!interval.IsReady())
                continue;

            interval.Repeat(0.95f);
            count++;
        }

        Assert.Equal(53, count);
    }

    [Fact]
    public void ACooldownCountsSecondsAndGoesOnWhereItWasStopped()
    {
        using var _ = _loop.Enter();
        var heard = "";
        var cooldown = new Cooldown(3);
        cooldown.OnTickSignal += () => heard += "tick ";
        cooldown.OnFinishSignal += () => heard += "finish";

        cooldown.Start();
        Run(1.1);
        cooldown.Stop();
        Run(5);
        Assert.Equal("tick ", heard);

        cooldown.Start();
        Run(2.1);
        Assert.Equal("tick tick tick finish", heard);
    }

    [Fact]
    public void ACooldownCountsOnceUntilItIsRestarted()
    {
        using var _ = _loop.Enter();
        var heard = "";
        var cooldown = new Cooldown(1);
        cooldown.OnStartSignal += () => heard += "start ";
        cooldown.OnStopSignal += () => heard += "stop ";
        cooldown.OnRestartSignal += () => heard += "restart ";
        cooldown.OnFinishSignal += () => heard += "finish ";

        cooldown.Start();
        Run(1.1);
        cooldown.Start();
        cooldown.SetDuration(2);
        cooldown.Restart();
        Run(1.1);
        Assert.Equal("start finish stop restart start ", heard);
        Run(1);
        Assert.EndsWith("start finish ", heard);
    }

    [Fact]
    public void ACountdownGoesOnWhileTheGameIsPausedAndEndsOnce()
    {
        var heard = "";
        var label = new RemainingTimeLabel();
        label.OnTick += _ => heard += label.Text + " ";
        label.OnFinish += _ => heard += "finish";
        _loop.Open(new("test", () => [new SceneObject("label", new UiRect()).Add(label).Object]));
        _loop.Step(0);
        _loop.Time.Scale = 0;

        using var _ = _loop.Enter();
        label.SetRemainingTime(61);
        Run(1.1);
        label.SetRemainingTimeFetcher(() => label.RemainingTime > 10 ? 2 : label.RemainingTime - 1);
        Run(5);

        Assert.Equal("1m 0s 1s 0s finish", heard);
    }

    private void Run(double seconds)
    {
        for (var passed = 0.0; passed < seconds - 0.001; passed += 0.05)
            _loop.Step(0.05);
    }
}
