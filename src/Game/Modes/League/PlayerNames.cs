using System.Globalization;
using System.Text;

namespace Sproutmere;

/// <summary>What a player may be called, wherever the name comes from. Others read it too.</summary>
public static class PlayerNames
{
    public const int MostCharacters = 16;

    private static readonly Rune[] Joiners = [new(0x200C), new(0x200D)]; // without them, letters of some languages fall apart

    /// <summary>A line of visible letters. Empty if there are none.</summary>
    public static string Clean(string name)
    {
        var letters = new StringBuilder();
        foreach (var letter in name.EnumerateRunes())
        {
            if (letters.Length + letter.Utf16SequenceLength > MostCharacters)
                break;
            if (IsVisible(letter) && (letters.Length > 0 || !Rune.IsWhiteSpace(letter)))
                letters.Append(letter);
        }

        return $"{letters}".TrimEnd();
    }

    private static bool IsVisible(Rune letter) => Joiners.Contains(letter) || Rune.GetUnicodeCategory(letter) is not (
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}
