namespace TobHelper;

/// <summary>Sets the speed of the game: pauses, which are counted, and the speed-up of fights.</summary>
public sealed class TimeManager(SignalBus signalBus, GameLoop loop) : IInitializable
{
    public const float SPEED_UP = 1.5f;
    public const float SPEED_DEFAULT = 1;

    private const float SlowMotion = 0.35f;
    private const float SlowMotionSeconds = 0.6f;

    private int _pauseCounter;
    private bool _isSpeedUpActivated;
    private bool _isWavePlayingState;

    /// <summary>How fast all fights of the present battle run, so that nobody has an advantage. Null for what the player chooses.</summary>
    public float? FixedSpeed { get; set; }

    public void Initialize()
    {
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    public void PauseGame()
    {
        _pauseCounter++;
        SetPauseTimeScale();
    }

    public void UnPauseGame()
    {
        _pauseCounter = Math.Max(0, _pauseCounter - 1);
        ApplyTimeScale();
    }

    public void SetSpeedUpActiveness(bool isActive)
    {
        _isSpeedUpActivated = isActive;
        ApplyTimeScale();
    }

    public void ApplyTimeScale()
    {
        if (_pauseCounter > 0)
            return;

        if (!_isWavePlayingState)
            SetDefaultTimeScale();
        else if (FixedSpeed != null)
            loop.Time.Scale = FixedSpeed.Value;
        else if (_isSpeedUpActivated)
            SetSpeedUpTimeScale();
        else
            SetDefaultTimeScale();
    }

    /// <summary>Gives the player time for something, until <see cref="ApplyTimeScale"/>.</summary>
    public void SlowDown(float scale)
    {
        if (_pauseCounter == 0)
            loop.Time.Scale = scale;
    }

    /// <summary>Shows a great moment in slow motion, unless others fight on meanwhile.</summary>
    public void ShowSlowly()
    {
        if (FixedSpeed != null)
            return;

        SlowDown(SlowMotion);
        loop.Tweens.After(SlowMotionSeconds, ApplyTimeScale).Unscaled();
    }

    public void SetSpeedUpTimeScale() => loop.Time.Scale = SPEED_UP;

    public void SetDefaultTimeScale() => SlowDown(SPEED_DEFAULT);

    public void SetPauseTimeScale() => loop.Time.Scale = 0;

    /// <summary>No pause survives a change of scenes: what would have ended it is gone.</summary>
    public void Reset()
    {
        _isWavePlayingState = false;
        _pauseCounter = 0;
        SetDefaultTimeScale();
    }

    private void OnGameStateChanged(GameStateSignal _) => Reset();

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        _isWavePlayingState = signal.state == WaveState.Playing;
        ApplyTimeScale();
    }
}
