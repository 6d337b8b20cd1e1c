namespace TobHelper;

/// <summary>A value that holds from one number up to another, both included.</summary>
/// <param name="range">X is the first number, Y the last.</param>
public sealed record ValueRange(Vector2 range, float value)
{
    public bool Contains(float number) => number >= range.X && number <= range.Y;
}

public static class ValueRangeExtensions
{
    /// <summary>The value at a number. Beyond all ranges, the last one goes on.</summary>
    public static float GetValue(this IReadOnlyList<ValueRange> ranges, float number) =>
        (ranges.FirstOrDefault(range => range.Contains(number)) ?? ranges[^1]).value;
}
