using System.Numerics;
using System.Runtime.CompilerServices;

namespace Sproutmere.Engine;

/// <summary>A finished sound: 48,000 times a second a value for the left and one for the right ear.</summary>
internal sealed class Recording
{
    public const int Rate = 48000;

    private const int Before = 1, Behind = 2; // neighbours of the first and the last sample

    private readonly short[] _samples; // half the memory of floats, and as good to the ear

    public Recording(ReadOnlySpan<float> sound, bool isLoop)
    {
        Length = sound.Length / 2;
        _samples = new short[2 * (Before + Length + Behind)];
        for (var i = 0; i < sound.Length; i++)
            _samples[2 * Before + i] = (short)MathF.Round(sound[i] * short.MaxValue);

        if (!isLoop)
            return;

        Samples[^(2 * Before)..].CopyTo(_samples);
        Samples[..(2 * Behind)].CopyTo(_samples.AsSpan(^(2 * Behind)));
    }

    public int Length { get; }

    /// <summary>Samples at which it may begin, or none for a sound that has to be heard from its start.</summary>
    public IReadOnlyList<int> Entries { get; init; } = [];

    /// <summary>Left and right in turn.</summary>
    public ReadOnlySpan<short> Samples => _samples.AsSpan(2 * Before, 2 * Length);

    /// <summary>
    /// Adds a stretch to what others play, from a place that may lie between two samples: there the sound follows
    /// a curve through the four around it. The volume moves on by a step each sample.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void AddTo(Span<Vector2> block, double place, float pitch, float volume, float step)
    {
        foreach (ref var sum in block)
        {
            var first = (int)place;
            var part = (float)(place - first);
            var around = _samples.AsSpan(2 * first, 8);
            var before = new Vector2(around[0], around[1]);
            var from = new Vector2(around[2], around[3]);
            var to = new Vector2(around[4], around[5]);
            var behind = new Vector2(around[6], around[7]);

            var bend = (from - to) * 1.5f + (behind - before) * 0.5f;
            var rise = (to - before) * 0.5f;
            sum += (((bend * part + (to - from - rise - bend)) * part + rise) * part + from) * (volume / short.MaxValue);
            place += pitch;
            volume += step;
        }
    }
}
