using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>For services that run beside the frame loop, on any thread.</summary>
public static class TaskUtils
{
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    /// <summary>Lets a task run on its own, and logs its fault.</summary>
    public static void ListenForErrors(this Task task) => task.Forget("Work of the publisher's services");

    /// <summary>Asks at once, then ten times a second.</summary>
    public static Task WaitUntil(Func<bool> predicate, CancellationToken cancellation = default)
    {
        ArgumentNullException.ThrowIfNull(predicate);
        return Wait();

        async Task Wait()
        {
            while (!predicate())
                await Task.Delay(Pause, cancellation);
        }
    }
}
