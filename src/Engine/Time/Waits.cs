using System.Runtime.CompilerServices;

namespace Sproutmere.Engine;

/// <summary>
/// Everything the game waits for. A wait ends in a later step of the frame loop, never inside the call that asked for it,
/// and is cancelled as soon as its owner is gone.
/// </summary>
public sealed class Waits
{
    private readonly List<Wait> _waits = [];
    private readonly List<Wait> _due = [];

    /// <summary>Waits in game time: stands still while the game is paused.</summary>
    public Task Seconds(double seconds, Component? owner = null, CancellationToken cancellation = default) =>
        Add(Until.Scaled, seconds, owner, cancellation);

    /// <summary>Waits in the player's time, also while the game is paused.</summary>
    public Task UnscaledSeconds(double seconds, Component? owner = null, CancellationToken cancellation = default) =>
        Add(Until.Unscaled, seconds, owner, cancellation);

    public Task Frames(int count = 1, Component? owner = null, CancellationToken cancellation = default) =>
        Add(Until.Frame, count, owner, cancellation);

    /// <summary>Resumes after all updates of this frame, before it is drawn.</summary>
    public Task EndOfFrame(Component? owner = null, CancellationToken cancellation = default) =>
        Add(Until.EndOfFrame, 0, owner, cancellation);

    public Task PhysicsStep(Component? owner = null, CancellationToken cancellation = default) =>
        Add(Until.PhysicsStep, 0, owner, cancellation);

    /// <summary>Asks once a frame, for the first time in the next one.</summary>
    public async Task While(Func<bool> condition, Component? owner = null, CancellationToken cancellation = default)
    {
        do
            await Frames(1, owner, cancellation);
        while (condition());
    }

    internal void Step(float scaled, float unscaled)
    {
        for (var i = 0; i < _waits.Count; i++)
        {
            var wait = _waits[i];
            wait.Rest -= wait.Until switch
            {
                Until.Scaled => scaled,
                Until.Unscaled => unscaled,
                Until.Frame => 1,
                _ => 0,
            };
        }

        // A pause also stops a scaled wait that has nothing left to wait for.
        Resume(scaled > 0
            ? static wait => wait.Rest <= 1e-6 && wait.Until is Until.Scaled or Until.Unscaled or Until.Frame
            : static wait => wait.Rest <= 1e-6 && wait.Until is Until.Unscaled or Until.Frame);
    }

    internal void StepPhysics() => Resume(wait => wait.Until == Until.PhysicsStep);

    internal void EndFrame() => Resume(wait => wait.Until == Until.EndOfFrame);

    internal void CancelAll()
    {
        foreach (var wait in _waits.ToArray())
            wait.Source.TrySetCanceled();
        _waits.Clear();
    }

    private Task Add(Until until, double rest, Component? owner, CancellationToken cancellation)
    {
        var wait = new Wait { Until = until, Rest = rest, Owner = owner, Cancellation = cancellation };
        _waits.Add(wait);
        return wait.Source.Task;
    }

    private void Resume(Func<Wait, bool> isDue)
    {
        if (_waits.Count == 0)
            return;

        var kept = 0;
        for (var i = 0; i < _waits.Count; i++)
        {
            var wait = _waits[i];
            if (wait.IsCancelled || isDue(wait))
                _due.Add(wait);
            else
                _waits[kept++] = wait;
        }

        _waits.RemoveRange(kept, _waits.Count - kept);
        var count = _due.Count;
        for (var i = 0; i < count; i++)
        {
            var wait = _due[i];
            if (wait.IsCancelled)
                wait.Source.TrySetCanceled(wait.Cancellation);
            else
                wait.Source.TrySetResult();
        }

        _due.RemoveRange(0, count);
    }

    private enum Until { Scaled, Unscaled, Frame, EndOfFrame, PhysicsStep }

    private sealed class Wait
    {
        public readonly TaskCompletionSource Source = new();
        public Until Until;
        public double Rest;
        public Component? Owner;
        public CancellationToken Cancellation;

        public bool IsCancelled => Cancellation.IsCancellationRequested || Owner is { IsDestroyed: true };
    }
}

public static class Waiting
{
    /// <summary>Waits in game time; cancelled when the component is gone.</summary>
    public static Task Seconds(this Component owner, double seconds, CancellationToken cancellation = default) =>
        owner.Loop.Waits.Seconds(seconds, owner, cancellation);

    /// <summary>Waits in the player's time; cancelled when the component is gone.</summary>
    public static Task UnscaledSeconds(this Component owner, double seconds, CancellationToken cancellation = default) =>
        owner.Loop.Waits.UnscaledSeconds(seconds, owner, cancellation);

    public static Task NextFrame(this Component owner, CancellationToken cancellation = default) =>
        owner.Loop.Waits.Frames(1, owner, cancellation);

    /// <summary>Lets a task run on its own: a cancelled one ends silently, a failed one is logged.</summary>
    public static async void Forget(this Task task, [CallerArgumentExpression(nameof(task))] string? what = null)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception fault)
        {
            Log.Error($"{what} failed", fault);
        }
    }
}
