using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace TobHelper;

/// <summary>Finds what is easily overlooked when texts are written and translated.</summary>
internal static partial class LocalizationCheck
{
    public static IEnumerable<ContentFault> FindFaults() => FindFaults(LocalizationService.ReadTable());

    public static IEnumerable<ContentFault> FindFaults(string table)
    {
        string[] tags = ["b", "br", "color", "link", "size", "sprite", .. TextEffectColorRepository.Read().EffectColors.Keys];
        var rows = LocalizationParser.Parse(table);
        var head = $"key,id,{string.Join(',', Enum.GetNames<LocalizationLanguage>())},";
        if (!string.Join(',', rows[0]).StartsWith(head, StringComparison.Ordinal)) // or each language would show another
            return [new(LocalizationService.TableFile, "", $"The first row has to begin with {head}")];

        var max = Array.IndexOf(rows[0], "#max");
        return
            from row in rows.Skip(1)
            from reason in FindFaults(row, tags, int.TryParse(row[max], out var room) ? room : int.MaxValue)
            select new ContentFault(LocalizationService.TableFile, row[0], reason);
    }

    private static IEnumerable<string> FindFaults(string[] row, string[] tags, int room)
    {
        var languages = Enum.GetValues<LocalizationLanguage>()
            .ToLookup(language => LocalizationService.TextOf(row, language) != null);
        if (languages[false].Any())
            yield return $"There is no text in {string.Join(", ", languages[false])}.";

        var english = LocalizationService.TextOf(row, LocalizationLanguage.en) ?? "";
        foreach (var tag in Mark.Matches(english).Select(mark => mark.Groups["tag"].Value).Except([.. tags, ""]))
            yield return $"There is no tag <{tag}>.";

        // A wrong value in English would look like a fault of all others.
        var others = languages[true].Except([LocalizationLanguage.en])
            .Select(language => MarksOf(LocalizationService.TextOf(row, language))).ToHashSet();
        var isEnglishAlone = others.Count == 1 && !others.Contains(MarksOf(english));
        if (isEnglishAlone)
            yield return $"en: '{MarksOf(english)}' stands in place of '{others.Single()}', which all other languages have.";

        foreach (var language in languages[true])
        {
            var text = LocalizationService.TextOf(row, language);
            var words = Mark.Replace(text, "");
            if (words.IndexOfAny(['"', '{', '}', '<', '>']) is >= 0 and var stray)
                yield return $"{language}: {words[stray]} has no meaning here.";
            if (!isEnglishAlone && MarksOf(text) != MarksOf(english))
                yield return $"{language}: '{MarksOf(text)}' stands in place of '{MarksOf(english)}'.";
            if (CountLetters(words) > room)
                yield return $"{language}: {CountLetters(words)} letters, but only {room} fit.";
        }
    }

    private static string MarksOf(string text) =>
        string.Join(' ', Mark.Matches(text).Select(mark => mark.Value).Distinct().Order());

    // Accents and invisible places to break a line take no room.
    private static int CountLetters(string words) => words.EnumerateRunes().Count(letter => Rune.GetUnicodeCategory(letter)
        is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format));

    // Values such as {0} and tags such as <damage>.
    [GeneratedRegex(@"\{\d\}|</?(?<tag>[a-z]+)[^<>]*>")]
    private static partial Regex Mark { get; }
}
