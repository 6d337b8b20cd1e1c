namespace Sproutmere.Engine.Tests;

public sealed class WaitsTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _diary = [];

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void WaitsEndInLaterStepsAndKnowBothClocks()
    {
        using (_loop.Enter())
        {
            Write("zero", _loop.Waits.Seconds(0)).Forget();
            Write("game", _loop.Waits.Seconds(0.1)).Forget();
            Write("player", _loop.Waits.UnscaledSeconds(0.1)).Forget();
            Write("end", _loop.Waits.EndOfFrame()).Forget();
            Assert.Empty(_diary);
        }

        _loop.Time.Scale = 0;
        Run(3);
        Assert.Equal(["end", "player"], _diary);

        _loop.Time.Scale = 0.5f;
        Run(4);
        Assert.Equal(["end", "player", "zero", "game"], _diary);
    }

    [Fact]
    public void AWaitEndsWithItsOwnerAndWorkerThreadsComeBackToTheLoop()
    {
        var thing = new SceneObject();
        var owner = thing.Add(new Plain());
        _loop.Open(new("farm", () => [thing]));
        Run(1);
        var thread = Environment.CurrentManagedThreadId;
        Task waiting;
        Task working;
        using (_loop.Enter())
        {
            waiting = owner.Seconds(0.05);
            working = Work();
        }

        thing.Destroy();
        Run(2);
        Assert.True(waiting.IsCanceled);
        SpinWait.SpinUntil(() => { Run(1); return working.IsCompleted; }, 180_000);
        Assert.True(working.IsCompletedSuccessfully);

        async Task Work()
        {
            await Task.Run(() => Thread.Sleep(1), TestContext.Current.CancellationToken);
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            Assert.Same(_loop, GameLoop.Current);
        }
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            _loop.Step(0.05);
    }

    private async Task Write(string entry, Task after)
    {
        await after;
        _diary.Add(entry);
    }

    private sealed class Plain : Component;
}
