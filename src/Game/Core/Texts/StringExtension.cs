using System.Text.RegularExpressions;

namespace Sproutmere;

public static partial class StringExtension
{
    /// <summary>Keeps Latin letters, digits and spaces, for names that go where nothing else is allowed. A possessive s goes with its apostrophe.</summary>
    public static string RemoveSpecialCharacter(this string text) => Special.Replace(text, "");

    [GeneratedRegex("""[^a-z0-9 ]|(?<=['"])s""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Special { get; }
}
