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
        var samples = new short[CountSamples(sound.Length / 2)];
        Write(sound, isLoop, samples);
        _samples = samples;
    }

    /// <summary>Plays a saved recording from its file.</summary>
    public Recording(string path) => _samples = new FileSamples(path).Memory;

    public int Length => _samples.Length / 2 - Before - Behind;

    /// <summary>Of the file, for so many samples.</summary>
    public static long CountBytes(int length) => sizeof(short) * (long)CountSamples(length);

    /// <summary>Samples at which it may begin, or none for a sound that has to be heard from its start.</summary>
    public IReadOnlyList<int> Entries { get; init; } = [];

    /// <summary>Left and right in turn.</summary>
    public ReadOnlySpan<short> Samples => _samples.Span.Slice(2 * Before, 2 * Length);

    /// <summary>Writes a sound to a file from which it can be played.</summary>
    public static void Save(string path, ReadOnlySpan<float> sound, bool isLoop)
    {
        using var samples = new RoughSamples<short>(CountSamples(sound.Length / 2));
        Write(sound, isLoop, samples.Span);
        SafeFile.Write(path, MemoryMarshal.AsBytes(samples.Span));
    }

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

    private static int CountSamples(int length) => 2 * (Before + length + Behind);

    private static void Write(ReadOnlySpan<float> sound, bool isLoop, Span<short> samples)
    {
        var inside = samples[(2 * Before)..^(2 * Behind)];
        for (var i = 0; i < sound.Length; i++)
            inside[i] = (short)MathF.Round(sound[i] * short.MaxValue);

        if (!isLoop)
            return;

        inside[^(2 * Before)..].CopyTo(samples);
        inside[..(2 * Behind)].CopyTo(samples[^(2 * Behind)..]);
    }
}
