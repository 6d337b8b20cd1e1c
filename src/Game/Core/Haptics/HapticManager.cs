namespace TobHelper;

/// <summary>Lets the player feel what happens, if that is switched on.</summary>
public sealed class HapticManager(IStorage storage, GameLoop loop) : IDisposable
{
    private CancellationTokenSource _cancellationTokenSource;

    public bool IsEnabled
    {
        get => storage.Data.haptic.isEnabled;
        set => storage.Data.haptic.isEnabled = value;
    }

    public void Dispose() => StopVibrate();

    public void SetHapticState(bool state)
    {
        IsEnabled = state;
        storage.Save(true);
    }

    public void Vibrate(HapticType hapticType)
    {
    }

    /// <summary>Repeats it every <paramref name="rate"/> seconds of game time, <paramref name="time"/> seconds long or until it is stopped.</summary>
    public void Vibrate(HapticType hapticType, float time, float rate) =>
        Repeat(hapticType, time, rate, Async.RefreshToken(ref _cancellationTokenSource)).Forget();

    public void StopVibrate() => Async.DestroyToken(ref _cancellationTokenSource);

    private async Task Repeat(HapticType hapticType, float time, float rate, CancellationToken cancellation)
    {
        var sinceLast = 0f;
        for (var timer = 0f; timer < time; timer += loop.Time.PhysicsDelta)
        {
            if (sinceLast < rate)
                sinceLast += loop.Time.PhysicsDelta;
            else
            {
                sinceLast = 0;
                Vibrate(hapticType);
            }

            await loop.Waits.PhysicsStep(null, cancellation);
        }
    }
}
