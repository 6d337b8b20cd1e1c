using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Adds up all that plays.</summary>
internal sealed class Mixer
{
    private const float Knee = 0.7f; // sums below stay as they are
    private const float FadeSeconds = 0.08f; // from silence to full loudness

    private readonly Lock _lock = new(); // the sound device asks on a thread of its own
    private readonly List<Playback> _playbacks = [];
    private float _reached = 1;

    /// <summary>How loud all of it is, from 0 to 1. At 0 everything stops where it is.</summary>
    public float Loudness { get; set; } = 1;

    public Playback[] Playing
    {
        get
        {
            lock (_lock)
                return [.. _playbacks.Where(playback => playback.IsPlaying)];
        }
    }

    public void Add(Playback playback)
    {
        lock (_lock)
            _playbacks.Add(playback);
    }

    /// <summary>Advances the sounds when there is no audio device.</summary>
    public void Skip(float seconds)
    {
        if (Loudness == 0 || seconds == 0)
            return;

        lock (_lock)
        {
            foreach (var playback in _playbacks)
                playback.Skip(seconds);
            _playbacks.RemoveAll(playback => playback.IsOver);
        }
    }

    /// <summary>Fills a block with the next moments: 48,000 values a second for the left and the right ear.</summary>
    public void Mix(Span<Vector2> block)
    {
        block.Clear();
        var loudness = Loudness;
        if (loudness == 0 && _reached == 0)
            return;

        lock (_lock)
        {
            foreach (var playback in _playbacks)
                playback.Mix(block);
            _playbacks.RemoveAll(playback => playback.IsOver);
        }

        const float step = 1 / (FadeSeconds * Recording.Rate);
        foreach (ref var sample in block)
        {
            _reached += Math.Clamp(loudness - _reached, -step, step);
            sample = new(Round(sample.X * _reached), Round(sample.Y * _reached));
        }
    }

    /// <summary>Bends what is too loud towards 1 instead of breaking it off.</summary>
    private static float Round(float sum)
    {
        var above = MathF.Abs(sum) - Knee;
        return above <= 0 ? sum : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(above / (1 - Knee)), sum);
    }
}
