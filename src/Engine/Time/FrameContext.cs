using System.Collections.Concurrent;

namespace Sproutmere.Engine;

/// <summary>Brings what was awaited elsewhere back to the frame loop. Any thread may post.</summary>
internal sealed class FrameContext : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posts = new();

    public override void Post(SendOrPostCallback callback, object? state) => _posts.Enqueue((callback, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what had been posted before this call; what is posted meanwhile waits for the next one.</summary>
    public void Run()
    {
        for (var count = _posts.Count; count > 0 && _posts.TryDequeue(out var post); count--)
            post.Callback(post.State);
    }
}
