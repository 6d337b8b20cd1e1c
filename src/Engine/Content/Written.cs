using System.Globalization;

namespace Sproutmere.Engine;

/// <summary>Reads what designers write into a field. What makes no sense becomes a message that says what they probably meant.</summary>
public static class Written
{
    private const int MostListed = 8;

    /// <summary>A number with a point. The framework alone would take "8,7" for 87.</summary>
    /// <exception cref="FormatException">It is none.</exception>
    public static decimal Number(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"'{text.Trim()}' is no number.{(text.Contains(',') ? $" Write {text.Trim().Replace(',', '.')}." : "")}");

    /// <exception cref="FormatException">There is none of that name.</exception>
    public static T Kind<T>(string name) where T : struct, Enum => (T)Kind(typeof(T), name);

    /// <inheritdoc cref="Kind{T}"/>
    public static object Kind(Type kinds, string name) =>
        !long.TryParse(name, CultureInfo.InvariantCulture, out _) && Enum.TryParse(kinds, name, out var kind)
            ? kind
            : throw new FormatException($"'{name}' is no {kinds.Name}.{Suggest(name, Enum.GetNames(kinds))}");

    /// <summary>The end of a message about a wrong name: the known one that is most like it, or all of them if they are few.</summary>
    public static string Suggest(string wrong, IEnumerable<string> names)
    {
        var known = names.Distinct().Order(StringComparer.Ordinal).ToList();
        return known.MinBy(name => Distance(wrong, name)) is { } nearest && Distance(wrong, nearest) <= Math.Max(2, nearest.Length / 3)
            ? $" Did you mean '{nearest}'?"
            : known.Count is > 0 and <= MostListed ? $" There are: {string.Join(", ", known)}."
            : "";
    }

    // Letters to change, add or leave out; small and capital ones count as the same.
    private static int Distance(string one, string other)
    {
        var costs = Enumerable.Range(0, other.Length + 1).ToArray();
        foreach (var letter in one)
        {
            var diagonal = costs[0]++;
            for (var j = 0; j < other.Length; j++)
            {
                var change = diagonal + (char.ToLowerInvariant(letter) == char.ToLowerInvariant(other[j]) ? 0 : 1);
                diagonal = costs[j + 1];
                costs[j + 1] = Math.Min(change, Math.Min(diagonal, costs[j]) + 1);
            }
        }

        return costs[^1];
    }
}
