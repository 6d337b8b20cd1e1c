using System.Globalization;

namespace Sproutmere;

/// <summary>Something that has a short form in the tables of designers.</summary>
public interface IShortForm<T> where T : IShortForm<T>
{
    static abstract T Parse(string text);
}

/// <summary>Reads the short forms in which designers write fields and waves: "Standard2=M3 M4", "2xFarmer@3".</summary>
internal static class ShortForm
{
    /// <summary>The parts before and after the first such letter. Without the letter, the second part is empty.</summary>
    public static (string First, string Second) SplitIn(this string text, char letter) =>
        text.Split(letter, 2, StringSplitOptions.TrimEntries) is [var first, var second] ? (first, second) : (text.Trim(), "");

    /// <summary>A name and the number at its end, or 0.</summary>
    public static (string Name, int Number) SplitNumber(this string text)
    {
        var name = text.TrimEnd([.. "0123456789"]);
        return (name, name == text ? 0 : int.Parse(text[name.Length..]));
    }

    /// <summary>The other way round: no number for 0.</summary>
    public static string Name<T>(T kind, int number) where T : struct, Enum => number == 0 ? $"{kind}" : $"{kind}{number}";

    /// <summary>Equal neighbours as one, with their number before them: "2xFarmer".</summary>
    public static IEnumerable<string> Count<T>(IEnumerable<T> things, string times)
    {
        var (last, count) = ("", 0);
        foreach (var thing in things.Select(thing => $"{thing}").Append(null))
        {
            if (thing != last && count > 0)
                yield return count == 1 ? last : $"{count}{times}{last}";
            (last, count) = (thing, thing == last ? count + 1 : 1);
        }
    }

    public static int Number(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{text}' is no whole number.");

    public static float Amount(string text) => (float)Written.Number(text);
}
