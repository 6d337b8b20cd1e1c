namespace Sproutmere.Engine;

/// <summary>The game's seconds: they follow the time scale, stand still at 0 and never jump more than one slow frame.</summary>
public sealed class GameTime
{
    public const double LongestFrame = 1 / 15.0;
    public const float PhysicsStep = 1 / 60f;

    private float _scale = 1;

    /// <summary>1 is normal speed, 0 stands still, from the middle of a frame on.</summary>
    public float Scale
    {
        get => _scale;
        set
        {
            _scale = Math.Max(0, value);
            if (_scale == 0)
                Delta = 0; // or what ends in this very frame would come over the window that has stopped the game
        }
    }

    public double Seconds { get; private set; }
    public double UnscaledSeconds { get; private set; }

    /// <summary>Length of the present frame in game time.</summary>
    public float Delta { get; private set; }

    /// <summary>Length of the present frame as the player feels it.</summary>
    public float UnscaledDelta { get; private set; }

    /// <summary>Length of a physics step in game time.</summary>
    public float PhysicsDelta => PhysicsStep * _scale;

    public long Frame { get; private set; }

    internal void Advance(double seconds)
    {
        seconds = Math.Clamp(seconds, 0, LongestFrame);
        UnscaledDelta = (float)seconds;
        Delta = (float)(seconds * _scale);
        UnscaledSeconds += seconds;
        Seconds += seconds * _scale;
        Frame++;
    }
}
