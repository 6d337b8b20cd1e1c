namespace PelicoGames.Social.Core;

/// <summary>Knows whether the backend can be reached. It asks every ten seconds, and whenever somebody wants to know.</summary>
/// <param name="connectionStatusCheck">Answers in any case.</param>
public sealed class ConnectivityChecker(
    Func<CancellationToken, Task<ConnectionStatus>> connectionStatusCheck, TimeProvider time, CancellationToken running)
{
    private const string Tag = "ConnectivityChecker";

    private static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan SimulatedDelay = TimeSpan.FromSeconds(0.5);

    private CancellationTokenSource _cancellation = new();
    private Task<ConnectionStatus> _check = Task.FromResult(ConnectionStatus.Undetermined); // shared by all who ask meanwhile

    /// <summary>Raised with the old and the new status, while the old one still stands here. On any thread.</summary>
    public event Action<ConnectionStatus, ConnectionStatus>? ConnectivityStatusChanged;

    public ConnectionStatus LastConnectionStatusDetected { get; private set; }

    /// <summary>For trying out: the answer of all checks, or null for real ones.</summary>
    public ConnectionStatus? SimulatedResponse
    {
        get;
        set
        {
            field = value;
            Interlocked.Exchange(ref _cancellation, new()).Cancel(); // whoever waits starts over
        }
    }

    public async Task<ConnectionStatus> GetConnectivityStatus()
    {
        while (true)
        {
            running.ThrowIfCancellationRequested();
            var simulated = SimulatedResponse;
            var status = ConnectionStatus.Undetermined;
            if (_check.IsCompleted)
                _check = simulated is { } answer ? Simulate(answer, _cancellation.Token) : connectionStatusCheck(_cancellation.Token);
            try
            {
                status = await _check.WaitAsync(running);
            }
            catch (Exception exception) when (exception is not OperationCanceledException)
            {
                SocialLogger.LogError(Tag, $"Exceptions should be managed inside the connection check: {exception.Message}.");
            }
            catch (OperationCanceledException)
            {
                continue;
            }

            if (simulated != SimulatedResponse)
                continue;

            Report(status);
            return status;
        }
    }

    /// <summary>Asks until the program ends.</summary>
    public async Task KeepChecking()
    {
        while (!running.IsCancellationRequested)
        {
            await GetConnectivityStatus();
            await Task.Delay(CheckInterval, time, running);
        }
    }

    private async Task<ConnectionStatus> Simulate(ConnectionStatus status, CancellationToken cancellation)
    {
        await Task.Delay(SimulatedDelay, time, cancellation);
        return status;
    }

    private void Report(ConnectionStatus status)
    {
        if (status == LastConnectionStatusDetected)
            return;

        ConnectivityStatusChanged?.Invoke(LastConnectionStatusDetected, status);
        SocialLogger.Log(Tag, $"Connectivity status changed to: {status} from: {LastConnectionStatusDetected}.");
        LastConnectionStatusDetected = status;
    }
}
