namespace TobHelper;

/// <summary>
/// Lets the player feel what happens, unless that is switched off. A desk can't vibrate, so the picture shakes instead:
/// strong effects give it a jolt, weak ones can't be seen.
/// </summary>
public sealed class HapticManager(IStorage storage, GameLoop loop) : IDisposable
{
    private const float JoltSeconds = 0.2f;

    private Tween _jolt;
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
        storage.SaveSoon();
    }

    public void Vibrate(HapticType hapticType)
    {
        var strength = IsEnabled ? JoltOf(hapticType) : 0;
        if (strength == 0)
            return;

        _jolt?.Kill();
        _jolt = loop.Tweens.Animate(1, 0, JoltSeconds, rest => loop.Display.Jolt = new(0, strength * rest * MathF.Sin(rest * 3 * MathF.PI)))
            .Unscaled();
    }

    /// <summary>Repeats it until it is stopped or the time is over.</summary>
    /// <param name="time">Seconds of game time, like the other.</param>
    /// <param name="rate">The time from one to the next.</param>
    public void Vibrate(HapticType hapticType, float time, float rate) =>
        Repeat(hapticType, time, rate, Async.RefreshToken(ref _cancellationTokenSource)).Forget();

    public void StopVibrate() => Async.DestroyToken(ref _cancellationTokenSource);

    // Screen units.
    private static float JoltOf(HapticType hapticType) => hapticType switch
    {
        HapticType.Success or HapticType.Medium or HapticType.Default => 5,
        HapticType.Warning => 7,
        HapticType.Failure or HapticType.Heavy => 10,
        _ => 0,
    };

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
