using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Sproutmere.Engine;

/// <summary>A small wooden room: eight echoes that feed one another and lose their brightness.</summary>
internal static class Room
{
    private static readonly int[] Paths = [709, 887, 1049, 1237, 1427, 1613, 1801, 2003]; // samples, all prime
    private const int Size = 2048; // the longest path, rounded up to a power of two

    private static readonly Vector256<float> ToLeft = Vector256.Create(0.4f, 0, -0.4f, 0, 0.4f, 0, -0.4f, 0);
    private static readonly Vector256<float> ToRight = Vector256.Create(0, 0.4f, 0, -0.4f, 0, 0.4f, 0, -0.4f);

    /// <summary><paramref name="seconds"/> is how long a sound takes to fade away.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Add(ReadOnlySpan<float> sound, float seconds, Span<float> left, Span<float> right)
    {
        ReadOnlySpan<int> paths = Paths;
        var keep = Vector256.Create(Array.ConvertAll(Paths, path => 0.6f * MathF.Pow(0.001f, path / (seconds * Recording.Rate))));
        var (toLeft, toRight) = (ToLeft, ToRight);
        var air = new float[8 * Size]; // what comes back from each wall, and when
        var soft = Vector256<float>.Zero;
        for (var i = 0; i < sound.Length; i++)
        {
            soft = 0.4f * soft + keep * Vector256.Create(air.AsSpan(8 * (i & Size - 1), 8));
            left[i] += Vector256.Sum(soft * toLeft);
            right[i] += Vector256.Sum(soft * toRight);

            var fresh = sound[i] - Vector256.Sum(soft) / 4;
            for (var wall = 0; wall < 8; wall++)
                air[8 * (i + paths[wall] & Size - 1) + wall] = fresh + soft[wall];
        }
    }
}
