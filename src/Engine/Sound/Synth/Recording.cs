using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Sproutmere.Engine;

/// <summary>A finished sound: 48,000 times a second a value for the left and one for the right ear.</summary>
internal sealed class Recording
{
    public const int Rate = 48000;

    private const int Before = 1, Behind = 2; // neighbours of the first and the last sample

    private readonly ReadOnlyMemory<short> _samples; // half the memory of floats, and as good to the ear

    public Recording(ReadOnlySpan<float> sound, bool isLoop)
    {
        var samples = new short[2 * (Before + sound.Length / 2 + Behind)];
        for (var i = 0; i < sound.Length; i++)
            samples[2 * Before + i] = (short)MathF.Round(sound[i] * short.MaxValue);

        _samples = samples;
        if (!isLoop)
            return;

        Samples[^(2 * Before)..].CopyTo(samples);
        Samples[..(2 * Behind)].CopyTo(samples.AsSpan(^(2 * Behind)));
    }

    /// <summary>Plays a saved recording from its file.</summary>
    public Recording(string path) => _samples = new FileSamples(path).Memory;

    public int Length => _samples.Length / 2 - Before - Behind;

    /// <summary>Of the file, for so many samples.</summary>
    public static long CountBytes(int length) => 2L * sizeof(short) * (Before + length + Behind);

    /// <summary>Samples at which it may begin, or none for a sound that has to be heard from its start.</summary>
    public IReadOnlyList<int> Entries { get; init; } = [];

    /// <summary>Left and right in turn.</summary>
    public ReadOnlySpan<short> Samples => _samples.Span.Slice(2 * Before, 2 * Length);

    public void Save(string path) => SafeFile.Write(path, MemoryMarshal.AsBytes(_samples.Span));

    /// <summary>
    /// Adds a stretch to what others play, from a place that may lie between two samples: there the sound follows
    /// a curve through the four around it. The volume moves on by a step each sample.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void AddTo(Span<Vector2> block, double place, float pitch, float volume, float step)
    {
        var samples = _samples.Span;
        foreach (ref var sum in block)
        {
            var first = (int)place;
            var part = (float)(place - first);
            var around = samples.Slice(2 * first, 8);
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
