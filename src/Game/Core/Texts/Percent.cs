using System.Globalization;

namespace Sproutmere;

/// <summary>Shares and bonuses as the player's language writes them: "+2.5%", or "+%2,5" in Turkish.</summary>
public static class Percent
{
    private const int SignFirst = 2; // as CultureInfo numbers the patterns

    /// <param name="percent">Whole percent.</param>
    /// <param name="format">Of the number, perhaps with its sign.</param>
    public static string Write(float percent, string format = "0")
    {
        var number = percent.ToString(format);
        return CultureInfo.CurrentCulture.NumberFormat.PercentPositivePattern == SignFirst
            ? number.Insert(number.IndexOfAny([.. "0123456789"]), "%")
            : $"{number}%"; // many languages would put a space between both, but none of our texts does
    }
}
