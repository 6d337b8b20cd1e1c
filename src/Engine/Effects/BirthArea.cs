using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Where particles are born: "circle 40", "ring 60 30" (width and height of the radius), "box 200 80", "line 100", each around a
/// point if one follows: "circle 40 at 0 60". Alone, "at 0 60" is that point.
/// </summary>
public sealed record BirthArea
{
    private enum Shape { Point, Circle, Ring, Box, Line }

    private Shape _shape;
    private Vector2 _size;
    private Vector2 _centre;

    public static BirthArea Parse(string text)
    {
        var halves = $" {text}".Split(" at ");
        var words = WordsOf(halves[0]);
        var shape = Shape.Point;
        if (words.Length > 0 && !Enum.TryParse(words[0], ignoreCase: true, out shape))
            throw new FormatException($"'{words[0]}' is no shape.");

        var size = Vector(words.Skip(1), needed: shape != Shape.Point);
        return new()
        {
            _shape = shape,
            _size = shape == Shape.Line ? new(size.X, 0) : size,
            _centre = halves.Length > 1 ? Vector(WordsOf(halves[1]), needed: true) : default,
        };

        static string[] WordsOf(string half) => half.Split(' ', StringSplitOptions.RemoveEmptyEntries);

        // One number stands for both.
        Vector2 Vector(IEnumerable<string> numbers, bool needed)
        {
            var values = numbers.Select(Scatter.Number).ToArray();
            return values.Length is 1 or 2 ? new(values[0], values[^1])
                : values.Length == 0 && !needed ? default
                : throw new FormatException($"'{text}' needs one or two numbers for each place and size.");
        }
    }

    /// <summary>Gives one of several particles a place, and the direction that leads away from the middle.</summary>
    internal Vector2 Pick(Randomness random, int index, int count, out Vector2 outward)
    {
        outward = Transform.Direction(new Scatter(0, 360).Pick(random, index, count));
        return _centre + _shape switch
        {
            Shape.Circle => outward * _size * MathF.Sqrt(random.Share),
            Shape.Ring => outward * _size,
            Shape.Box or Shape.Line => new Vector2(random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f)) * _size,
            _ => Vector2.Zero,
        };
    }
}
