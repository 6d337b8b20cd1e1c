namespace Sproutmere.Pinball;

/// <summary>What is heard and felt on the board.</summary>
public sealed class PinballAudioManager(SignalBus signalBus, HapticManager haptics, GameLoop loop) : IInitializable
{
    private const float SoftestImpact = 2; // units a second that a ball loses or gains
    private const float HardImpact = 14;
    private const float SecondsBetweenHits = 0.03f;

    private double _lastHit;

    public void Initialize()
    {
        signalBus.Subscribe<BallSpawnedSignal>(_ =>
        {
            Play(AudioType.PinballFire, HapticType.Medium);
            Play(AudioType.PinballSpawn, HapticType.Selection);
        });
        signalBus.Subscribe<CumulativeScoreUpdatedSignal>(_ => Play(AudioType.PinballScore, HapticType.Light));
        signalBus.Subscribe<EggCollectedSignal>(_ => Play(AudioType.PinballEggCollect, HapticType.Success));
        signalBus.Subscribe<SickleCollectedSignal>(_ => Play(AudioType.PinballEggCollect, HapticType.Success));
    }

    public void Play(AudioType sound, HapticType haptic)
    {
        AudioManager.Instance.PlaySound(sound);
        haptics.Vibrate(haptic);
    }

    /// <summary>The harder, the louder. Of many hits at once some are enough.</summary>
    /// <returns>Whether it was hard enough to be noticed at all.</returns>
    public bool PlayHit(float impact, float volume, float pitch)
    {
        if (impact < SoftestImpact)
            return false;

        if (loop.Time.Seconds >= _lastHit + SecondsBetweenHits)
        {
            _lastHit = loop.Time.Seconds;
            AudioManager.Instance.PlaySound(AudioType.PinballBumperHit, volume: volume * Math.Clamp(impact / HardImpact, 0.2f, 1), pitch: pitch);
            haptics.Vibrate(HapticType.Light);
        }

        return true;
    }
}
