using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>The game's only source of chance. The same seed gives the same game.</summary>
public sealed class Randomness(int seed)
{
    private readonly Random _random = new(seed);

    public int Seed { get; } = seed;

    /// <summary>From 0 to 1.</summary>
    public float Share => _random.NextSingle();

    /// <summary>A whole number from the first up to, but without, the second.</summary>
    public int Range(int from, int before) => before <= from ? from : _random.Next(from, before);

    public float Range(float from, float to) => from + (to - from) * _random.NextSingle();

    /// <summary>True in this share of all calls: never at 0, always at 1.</summary>
    public bool Chance(float share) => _random.NextSingle() < share;

    public T Pick<T>(IReadOnlyList<T> items) => items[_random.Next(items.Count)];

    public void Shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var other = _random.Next(i + 1);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }

    public Vector2 OnCircle() => Transform.Direction(Range(0f, 360f));

    public Vector2 InCircle() => OnCircle() * MathF.Sqrt(Share);

    public Vector3 InSphere()
    {
        var up = Range(-1f, 1f);
        var around = OnCircle() * MathF.Sqrt(1 - up * up);
        return new Vector3(around, up) * MathF.Cbrt(Share);
    }
}
