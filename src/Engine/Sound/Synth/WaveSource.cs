using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Sproutmere.Engine;

/// <summary>Makes the raw wave of one note, block by block.</summary>
internal abstract class WaveSource
{
    private const int SineSize = 2048;
    private static readonly float[] Sines = [.. Enumerable.Range(0, SineSize + 1).Select(i => MathF.Sin(MathF.Tau * i / SineSize))];

    protected float Phase; // place within the cycle, 0 to 1

    // Most sounds are rendered only once, so the loops are compiled at their fastest from the start.
    public abstract void Fill(Span<float> block, float frequency, float time);

    public static WaveSource For(Voice voice, float length, uint seed) => voice.Wave switch
    {
        Wave.White or Wave.Pink or Wave.Brown => new NoiseSource(voice.Wave, seed),
        Wave.Pluck => new PluckSource(voice.Brightness, seed),
        Wave.Bell => new BellSource(voice),
        Wave.Throat => new ThroatSource(voice, length, seed),
        _ => new ToneSource(voice),
    };

    protected void Advance(float step)
    {
        Phase += step;
        if (Phase >= 1)
            Phase -= (int)Phase;
    }

    /// <summary>Looked up in a table: quick, exact to a millionth, the same on every machine.</summary>
    protected static float Sine(float phase)
    {
        var place = phase * SineSize;
        var whole = MathF.Floor(place);
        var at = (int)whole & SineSize - 1;
        return Sines[at] + (Sines[at + 1] - Sines[at]) * (place - whole);
    }

    /// <summary>A saw whose edge is rounded, so that high notes do not whistle.</summary>
    protected static float Saw(float phase, float step)
    {
        var after = MathF.Min(0, phase / step - 1);
        var before = MathF.Max(0, (phase - 1) / step + 1);
        return 2 * phase - 1 + after * after - before * before;
    }
}

internal sealed class ToneSource(Voice voice) : WaveSource
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public override void Fill(Span<float> block, float frequency, float time)
    {
        var step = frequency / Recording.Rate;
        foreach (ref var sample in block)
        {
            sample = voice.Wave switch
            {
                Wave.Sine => Sine(Phase),
                Wave.Triangle => 1 - 4 * MathF.Abs(Phase - 0.5f),
                Wave.Saw => Saw(Phase, step),
                _ => Saw(Phase, step) - Saw(Phase + voice.Width - (int)(Phase + voice.Width), step),
            };
            Advance(step);
        }
    }
}

internal sealed class NoiseSource(Wave colour, uint seed) : WaveSource
{
    // Darker noise is white noise followed ever more slowly; in pink noise each octave is equally loud.
    private static readonly Vector256<float> Speeds = Vector256.Create(0.9f, 0.34f, 0.08f, 0.0165f, 0.0033f, 0, 0, 0);
    private static readonly Vector256<float> Pink = Vector256.Create(0.25f, 0.5f, 1.1f, 2.5f, 5.6f, 0, 0, 0);
    private static readonly Vector256<float> Brown = Vector256.Create(0, 0, 0, 0, 14f, 0, 0, 0);

    private Vector256<float> _followers;
    private Chance _chance = new(seed);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public override void Fill(Span<float> block, float frequency, float time)
    {
        foreach (ref var sample in block)
            sample = _chance.Next();

        if (colour == Wave.White)
            return;

        var speeds = Speeds;
        var levels = colour == Wave.Pink ? Pink : Brown;
        var followers = _followers;
        foreach (ref var sample in block)
        {
            followers += (Vector256.Create(sample) - followers) * speeds;
            sample = Vector256.Sum(followers * levels);
        }

        _followers = followers;
    }
}

internal sealed class PluckSource(float brightness, uint seed) : WaveSource
{
    private float[] _string = [];
    private int _at;
    private float _tuning; // the string is a whole number of samples long; this filter adds the missing part
    private float _last, _soft, _sample;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public override void Fill(Span<float> block, float frequency, float time)
    {
        if (_string.Length == 0)
            Strike(Recording.Rate / frequency);

        foreach (ref var sample in block)
        {
            var softer = 0.4985f * (_string[_at] + _last);
            _last = _string[_at];
            _sample = _tuning * (softer - _sample) + _soft;
            _soft = softer;
            _string[_at] = _sample;
            if (++_at == _string.Length)
                _at = 0;
            sample = _sample;
        }
    }

    private void Strike(float period)
    {
        _string = new float[(int)(period - 0.6f)];
        var missing = period - _string.Length - 0.5f;
        _tuning = (1 - missing) / (1 + missing);

        var chance = new Chance(seed);
        var value = 0f;
        for (var i = 0; i < _string.Length; i++)
            _string[i] = value += (chance.Next() - value) * (0.05f + 0.95f * brightness);

        var middle = _string.Average();
        foreach (ref var place in _string.AsSpan())
            place -= middle;
    }
}

internal sealed class BellSource(Voice voice) : WaveSource
{
    private float _shaker;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public override void Fill(Span<float> block, float frequency, float time)
    {
        var step = frequency / Recording.Rate;
        var depth = voice.Depth.At(time) / MathF.Tau;
        foreach (ref var sample in block)
        {
            sample = Sine(Phase + depth * Sine(_shaker));
            Advance(step);
            _shaker += step * voice.Ratio;
            _shaker -= (int)_shaker;
        }
    }
}

internal sealed class ThroatSource(Voice voice, float length, uint seed) : WaveSource
{
    private static readonly float[] Volumes = [1.6f, 1.1f, 0.5f]; // of the mouth's three tones

    private readonly Resonator[] _mouth = new Resonator[3];
    private Chance _chance = new(seed);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public override void Fill(Span<float> block, float frequency, float time)
    {
        Span<float> breath = stackalloc float[block.Length];
        Span<float> ringing = stackalloc float[block.Length];
        var step = frequency / Recording.Rate;
        foreach (ref var sample in breath)
        {
            sample = Saw(Phase, step) + 0.08f * _chance.Next();
            Advance(step);
        }

        block.Clear();
        for (var i = 0; i < 3; i++)
        {
            breath.CopyTo(ringing);
            _mouth[i].Tune(voice.Vowels.Tone(i, time / length) / voice.Size, 0.9f);
            _mouth[i].Pass(Filter.Band, ringing);
            for (var at = 0; at < block.Length; at++)
                block[at] += Volumes[i] * ringing[at];
        }
    }
}

/// <summary>Repeatable random numbers: the same seed always gives the same sound.</summary>
internal struct Chance(uint seed)
{
    private uint _state = seed * 2654435769 + 0x9E3779B9 | 1;

    public uint Seed()
    {
        Next();
        return _state;
    }

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state / 2147483648f;
    }
}
