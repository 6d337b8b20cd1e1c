using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Adds up all that plays.</summary>
internal sealed class Mixer
{
    private const float Knee = 0.7f; // sums below stay as they are

    private readonly Lock _lock = new(); // the sound device asks on a thread of its own
    private readonly List<Playback> _playbacks = [];
    private float _opening = 1; // 0 when paused

    public bool Paused { get; set; }

    public Playback[] Playing
    {
        get
        {
            lock (_lock)
                return [.. _playbacks.Where(playback => playback.IsPlaying)];
        }
    }

    /// <summary>How many of the same sound have begun in this moment.</summary>
    public int CountFresh(Sound sound)
    {
        lock (_lock)
            return _playbacks.Count(playback => playback.Sound == sound && playback.HasJustBegun);
    }

    public void Add(Playback playback)
    {
        lock (_lock)
            _playbacks.Add(playback);
    }

    /// <summary>Lets time pass when nobody listens.</summary>
    public void Skip(float seconds)
    {
        if (Paused)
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
        if (Paused && _opening == 0)
            return;

        lock (_lock)
        {
            foreach (var playback in _playbacks)
                playback.Mix(block);
            _playbacks.RemoveAll(playback => playback.IsOver);
        }

        var step = ((Paused ? 0 : 1) - _opening) / block.Length;
        foreach (ref var sample in block)
        {
            _opening += step;
            sample = new(Round(sample.X * _opening), Round(sample.Y * _opening));
        }

        _opening = Paused ? 0 : 1;
    }

    /// <summary>Bends what is too loud towards 1 instead of breaking it off.</summary>
    private static float Round(float sum)
    {
        var above = MathF.Abs(sum) - Knee;
        return above <= 0 ? sum : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(above / (1 - Knee)), sum);
    }
}
