using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>A sound that is playing, or was. It may be muted and stopped while the sound device asks for more on its own thread.</summary>
public sealed class Playback
{
    private const float LoopFade = 0.3f; // seconds in which a loop comes and goes
    private const float ShortFade = 0.01f; // enough to stop without a click
    private const float Growth = 0.1f;
    private const float MostGrowth = 1.5f; // of the volume: a heap of coins isn't a bang
    private const float Patience = 0.15f; // seconds that a short sound may come late

    private readonly int _take;
    private readonly bool _isSoft;
    private Task<Recording[]>? _takes;
    private Recording? _recording;
    private double _place; // samples after the start of the recording
    private float _late; // seconds
    private float _presence; // moves between 0 and 1 to fade out and in
    private float _level; // volume reached so far
    private float _growth = 1;
    private volatile bool _isStopped;
    private volatile bool _isOver;

    internal Playback(Sound sound, float volume, float pitch, bool loops, int take = 0)
    {
        Sound = sound;
        Volume = volume;
        Pitch = Math.Max(0, pitch);
        Loops = loops;
        _take = take;
        _isSoft = loops || sound.IsLoop && sound.Seconds > 2 * LoopFade; // a tick has no time to come and go
        _presence = _isSoft ? 0 : 1;
        _level = _presence * volume;
    }

    public Sound Sound { get; }
    public bool Loops { get; }
    public float Volume { get; private set; }
    public float Pitch { get; } // 2 plays twice as fast and an octave higher

    /// <summary>A muted sound goes on unheard.</summary>
    public bool Muted { get; set; }

    /// <summary>False as soon as it was stopped, although a loop still fades out.</summary>
    public bool IsPlaying => !_isStopped && !_isOver;

    internal bool IsOver => _isOver; // nothing more is to come

    public void Stop() => _isStopped = true;

    /// <summary>Takes in the same sound, which came a moment later.</summary>
    internal void Grow(float volume)
    {
        Volume = MathF.Max(Volume, volume);
        _growth = MathF.Min(_growth + Growth, MostGrowth);
    }

    /// <summary>Advances a sound that can't be heard.</summary>
    internal void Skip(float seconds)
    {
        Advance(seconds * Recording.Rate * Pitch, (int)(Sound.Seconds * Recording.Rate));
        _isOver |= _isStopped;
    }

    /// <summary>Adds the next moments to what the others play.</summary>
    internal void Mix(Span<Vector2> block)
    {
        if (FindRecording(block.Length) is not { } recording)
            return;

        var fade = (_isSoft ? LoopFade : ShortFade) * Recording.Rate;
        var isEnding = _isStopped || _isSoft && !Loops && _place + (fade + block.Length) * Pitch > recording.Length;
        _presence = Math.Clamp(_presence + (isEnding || Muted ? -1 : 1) * block.Length / fade, 0, 1);

        var level = _level;
        _level = _presence * _growth * Volume;
        var step = (_level - level) / block.Length;
        while (block.Length > 0 && !_isOver)
        {
            var length = Math.Min(block.Length, (int)Math.Ceiling((recording.Length - _place) / Pitch));
            recording.AddTo(block[..length], _place, Pitch, level, step);
            Advance(length * Pitch, recording.Length);
            level += length * step;
            block = block[length..];
        }

        _isOver |= _isStopped && _presence == 0;
    }

    private void Advance(double samples, int length)
    {
        _place += samples;
        if (_place < length)
            return;

        if (Loops)
            _place %= length;
        else
            _isOver = true;
    }

    private Recording? FindRecording(int samples)
    {
        if (_recording != null)
            return _recording;

        _takes ??= Sound.Record();
        if (_takes.IsCompletedSuccessfully)
        {
            _recording = _takes.Result[_take % _takes.Result.Length];
            if (_recording.Entries.Count > 0)
                _place = _recording.Entries[_take % _recording.Entries.Count]; // or the opening stays all that one hears
            return _recording;
        }

        if (_takes.IsFaulted)
            Log.Error($"{Sound.Name} can't be played.", _takes.Exception);

        // Better no click than one long after the finger.
        _late += (float)samples / Recording.Rate;
        _isOver = _isStopped || _takes.IsFaulted || !_isSoft && _late > Patience;
        return null;
    }
}
