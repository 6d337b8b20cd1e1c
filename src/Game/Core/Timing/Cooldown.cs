namespace TobHelper;

/// <summary>Counts whole seconds of game time and tells when they are over.</summary>
public sealed class Cooldown(float duration)
{
    private CancellationTokenSource _cancellationTokenSource;
    private int _currentDuration;

    public event Action OnTickSignal;
    public event Action OnFinishSignal;

    /// <summary>Begins to count, or continues where it was stopped.</summary>
    public void Start()
    {
        if (_cancellationTokenSource == null)
            Count(Async.RefreshToken(ref _cancellationTokenSource)).Forget();
    }

    public void Stop() => Async.DestroyToken(ref _cancellationTokenSource);

    private async Task Count(CancellationToken cancellationToken)
    {
        while (_currentDuration < duration)
        {
            await GameLoop.Current.Waits.Seconds(1, null, cancellationToken);
            _currentDuration++;
            OnTickSignal?.Invoke();
            cancellationToken.ThrowIfCancellationRequested();
        }

        OnFinishSignal?.Invoke();
    }
}
