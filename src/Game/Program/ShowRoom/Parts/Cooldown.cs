namespace TobHelper;

/// <summary>Counts whole seconds of game time and tells when they are over. It counts once, until it is restarted.</summary>
public sealed class Cooldown(float duration)
{
    private CancellationTokenSource _cancellationTokenSource; // null unless it was started
    private float _duration = duration;
    private int _currentDuration;

    public event Action OnStartSignal;
    public event Action OnStopSignal;
    public event Action OnRestartSignal;
    public event Action OnTickSignal;
    public event Action OnFinishSignal;

    /// <summary>Seconds that are left.</summary>
    public float Remaining => Math.Max(0, _duration - _currentDuration);

    public void SetDuration(float duration) => _duration = duration;

    /// <summary>Begins to count, or continues where it was stopped.</summary>
    public void Start()
    {
        if (_cancellationTokenSource != null)
            return;

        var cancellationToken = Async.RefreshToken(ref _cancellationTokenSource);
        OnStartSignal?.Invoke();
        Count(cancellationToken).Forget();
    }

    public void Stop()
    {
        if (_cancellationTokenSource == null)
            return;

        Async.DestroyToken(ref _cancellationTokenSource);
        OnStopSignal?.Invoke();
    }

    public void Restart()
    {
        Stop();
        OnRestartSignal?.Invoke();
        _currentDuration = 0;
        Start();
    }

    private async Task Count(CancellationToken cancellationToken)
    {
        while (_currentDuration < _duration)
        {
            await GameLoop.Current.Waits.Seconds(1, null, cancellationToken);
            _currentDuration++;
            OnTickSignal?.Invoke();
            cancellationToken.ThrowIfCancellationRequested();
        }

        OnFinishSignal?.Invoke();
    }
}
