namespace TobHelper;

/// <summary>A line of the language list: the language's name as its speakers write it, and its flag.</summary>
public sealed record LocalizationLanguageResource(LocalizationLanguage Language, string Name)
{
    public static readonly IReadOnlyList<LocalizationLanguageResource> All =
    [
        new(LocalizationLanguage.en, "English"),
        new(LocalizationLanguage.ar, "العربية"),
        new(LocalizationLanguage.fr, "Français"),
        new(LocalizationLanguage.de, "Deutsch"),
        new(LocalizationLanguage.ko, "한국어"),
        new(LocalizationLanguage.zh, "简体中文"),
        new(LocalizationLanguage.zh_HK, "繁體中文"),
        new(LocalizationLanguage.id, "Indonesia"),
        new(LocalizationLanguage.it, "Italiano"),
        new(LocalizationLanguage.ja, "日本語"),
        new(LocalizationLanguage.pl, "Polski"),
        new(LocalizationLanguage.pt, "Português"),
        new(LocalizationLanguage.ru, "Русский"),
        new(LocalizationLanguage.tr, "Türkçe"),
        new(LocalizationLanguage.hi, "हिन्दी"),
        new(LocalizationLanguage.es, "Español"),
        new(LocalizationLanguage.vi, "Tiếng Việt"),
        new(LocalizationLanguage.th, "ไทย"),
    ];

    public Picture Flag => Art.Get($"icons/flag/{Language}");

    internal static IEnumerable<ContentFault> FindFaults() =>
        from language in Enum.GetValues<LocalizationLanguage>()
        where !All.Any(resource => resource.Language == language) || !Art.Exists($"icons/flag/{language}")
        select new ContentFault("art/icons/flag", $"{language}", $"This language lacks its flag, or its line in {nameof(LocalizationLanguageResource)}.");
}
