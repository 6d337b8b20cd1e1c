namespace Core;

/// <summary>Tells whether an interval of game time has passed since it was last begun. A new one is ready at once.</summary>
public sealed class IntervalChecker(float interval)
{
    private double _lastTime = double.MinValue;
    private double _pauseTime;
    private bool _isPaused;

    /// <summary>Seconds.</summary>
    public float Interval { get; set; } = interval;

    // Time stands still during a pause.
    private double Now => _isPaused ? _pauseTime : GameLoop.Current.Time.Seconds;

    public bool IsReady() => !_isPaused && RemainingTime() <= 0;

    /// <summary>Restarts the interval.</summary>
    public void Update()
    {
        if (!_isPaused)
            _lastTime = Now;
    }

    /// <summary>
    /// Starts the next interval. If the last one ended between two steps of the game, the rest counts: otherwise all intervals
    /// would last whole steps, and a little more speed would change nothing.
    /// </summary>
    public void Repeat(float interval)
    {
        var time = GameLoop.Current.Time;
        var late = Now - _lastTime - Interval;
        Interval = interval;
        Update();
        if (late > 0 && late < MathF.Max(time.PhysicsDelta, time.Delta)) // a slow computer takes longer steps
            _lastTime -= late;
    }

    public float RemainingTime() => (float)(Interval - (Now - _lastTime));

    /// <summary>The share that has passed, from 0 to 1.</summary>
    public float Ratio() => (float)Math.Clamp((Now - _lastTime) / Interval, 0, 1);

    public void Pause()
    {
        if (_isPaused)
            return;

        _pauseTime = Now;
        _isPaused = true;
    }

    public void Unpause()
    {
        if (!_isPaused)
            return;

        _isPaused = false;
        _lastTime += Now - _pauseTime;
    }
}
