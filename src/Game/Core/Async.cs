namespace TobHelper;

/// <summary>
/// Runs a callback later on the frame loop. Delays follow game time, so a paused game holds them.
/// A cancelled wait ends silently; a callback that fails is logged.
/// </summary>
public static class Async
{
    private static Waits Waits => GameLoop.Current.Waits;

    /// <param name="delay">Milliseconds.</param>
    public static void Delay(int delay, Action callback, CancellationToken cancellationToken = default) =>
        Run(Waits.Seconds(delay / 1000.0, null, cancellationToken), callback);

    /// <param name="delay">Seconds.</param>
    public static void Delay(float delay, Action callback, CancellationToken cancellationToken = default) =>
        Run(Waits.Seconds(delay, null, cancellationToken), callback);

    public static void DelayFrame(int frameCount, Action callback, CancellationToken cancellationToken = default) =>
        Run(Waits.Frames(frameCount, null, cancellationToken), callback ?? (() => { }));

    public static void EndOfFrame(Action callback, CancellationToken cancellationToken = default) =>
        Run(Waits.EndOfFrame(null, cancellationToken), callback);

    /// <summary>Runs the callback now and after each further interval, until it is cancelled or fails.</summary>
    /// <param name="interval">Milliseconds.</param>
    public static void Repeat(int interval, Action callback, CancellationToken cancellationToken) =>
        Repeat(interval / 1000f, callback, cancellationToken);

    /// <param name="interval">Seconds.</param>
    /// <inheritdoc cref="Repeat(int, Action, CancellationToken)"/>
    public static void Repeat(float interval, Action callback, CancellationToken cancellationToken)
    {
        callback?.Invoke();
        Delay(interval, () => Repeat(interval, callback, cancellationToken), cancellationToken);
    }

    /// <summary>Cancels the waits of the caller's last sequence and gives the token for its next one.</summary>
    public static CancellationToken RefreshToken(ref CancellationTokenSource tokenSource)
    {
        DestroyToken(ref tokenSource);
        tokenSource = new CancellationTokenSource();
        return tokenSource.Token;
    }

    public static void DestroyToken(ref CancellationTokenSource tokenSource)
    {
        tokenSource?.Cancel();
        tokenSource?.Dispose();
        tokenSource = null;
    }

    private static void Run(Task wait, Action callback)
    {
        RunAfter().Forget(callback?.Method.Name ?? "nothing");

        async Task RunAfter()
        {
            await wait;
            callback();
        }
    }
}
