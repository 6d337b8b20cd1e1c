namespace Sproutmere.Engine;

/// <summary>A number that each particle draws for itself, written "0.2..0.4", or one for all: 0.3.</summary>
public readonly record struct Scatter(float Least, float Most)
{
    public static implicit operator Scatter(float number) => new(number, number);

    public static Scatter Parse(string text)
    {
        var ends = text.Split("..");
        return new(Number(ends[0]), Number(ends[^1]));
    }

    internal static float Number(string text) => (float)Written.Number(text);

    /// <summary>Each of several particles draws from its own part of the range, so that a few never crowd on one side.</summary>
    internal float Pick(Randomness random, int index = 0, int count = 1) =>
        Least == Most ? Least : Least + (Most - Least) * (index + random.Share) / count;
}
