namespace TobHelper;

/// <summary>
/// Lets coins or anything else fly from where they were won to their counter. The callback runs once, when the first one
/// arrives, and is sure to run.
/// </summary>
public sealed class CoinParticleController(Particles particles) : Component
{
    private const int MostCoinsAtOnce = 8;
    private const float SecondsBetweenArrivals = 0.1f; // that are heard and felt

    private HapticManager _hapticManager;
    private CoinFlightSettings _settings;
    private double _lastAttracted = double.NegativeInfinity;

    public bool IsAlive => particles.IsAlive;

    public Attractor Attractor => particles.Attractor;

    public void Construct(HapticManager hapticManager, CoinFlightSettings settings) => (_hapticManager, _settings) = (hapticManager, settings);

    public void SetAttractor(Attractor attractor)
    {
        if (Attractor.Exists())
            Attractor.Arrived -= OnAttracted;
        particles.Attractor = attractor;
        if (attractor.Exists())
            attractor.Arrived += OnAttracted;
    }

    /// <summary>From the middle of something, on the screen or in the world.</summary>
    public void Play(SceneObject source, int amount, Action onCoinReceived) => PlayAtScreenPos(source.ScreenBox.Centre, amount, onCoinReceived);

    public void PlayAtScreenPos(Vector2 screenPos, int amount, Action onCoinReceived)
    {
        Transform.Point = this.FromScreen(screenPos);
        PlayInPlace(amount, onCoinReceived);
    }

    /// <summary>From where the controller stands. The more was won, the more coins fly, but never more coins than were won.</summary>
    public void PlayInPlace(int amount, Action onCoinReceived) => Throw(_settings.CountFor(amount), null, onCoinReceived);

    /// <summary>All at once: one for each that was won, up to eight.</summary>
    public void PlayWithoutCurve(SceneObject source, int amount, Action onCoinReceived) =>
        PlayAtScreenPosWithoutCurve(source.ScreenBox.Centre, amount, onCoinReceived);

    public void PlayAtScreenPosWithoutCurve(Vector2 screenPos, int amount, Action onCoinReceived)
    {
        Transform.Point = this.FromScreen(screenPos);
        Throw(Math.Clamp(amount, 1, MostCoinsAtOnce), 0, onCoinReceived);
    }

    protected override void OnDestroyed() => SetAttractor(null);

    private void Throw(int coins, float? secondsApart, Action onCoinReceived)
    {
        if (onCoinReceived != null)
            particles.WhenArrived(onCoinReceived);
        particles.Emit(coins, secondsApart);
    }

    private void OnAttracted(Particles arrived)
    {
        if (arrived != particles || Loop.Time.UnscaledSeconds < _lastAttracted + SecondsBetweenArrivals)
            return;

        _lastAttracted = Loop.Time.UnscaledSeconds;
        AudioManager.Instance.PlaySound(AudioType.CoinCollect);
        _hapticManager.Vibrate(HapticType.Light);
    }
}
