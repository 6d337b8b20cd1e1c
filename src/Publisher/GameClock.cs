using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>How long the game has been played since its start, without the time in which nobody could see it.</summary>
public sealed class GameClock
{
    private readonly GameTime _time;
    private double? _pausedAt;

    public GameClock(GameLoop loop, ApplicationEvents events)
    {
        _time = loop.Time;
        events.ApplicationPaused += OnPaused;
    }

    /// <summary>Seconds.</summary>
    public double UnpausedUnscaledTime => _time.UnscaledSeconds - BackgroundTime;

    /// <summary>Seconds that went on out of sight. A window that is minimised gets no frames, so there it is nothing.</summary>
    public double BackgroundTime { get; private set; }

    private void OnPaused(bool isPaused)
    {
        if (isPaused)
            _pausedAt ??= _time.UnscaledSeconds;
        else if (_pausedAt is { } pausedAt)
        {
            BackgroundTime += _time.UnscaledSeconds - pausedAt;
            _pausedAt = null;
        }
    }
}
