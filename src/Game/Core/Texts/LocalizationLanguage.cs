namespace TobHelper;

/// <summary>The languages of the game, in the order of the table's columns and of the language list.</summary>
public enum LocalizationLanguage
{
    en,
    ar,
    fr,
    de,
    ko,
    zh,
    zh_HK,
    id,
    it,
    ja,
    pl,
    pt,
    ru,
    tr,
    hi,
    es,
    vi,
    th,
}
