using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace TobHelper;

/// <summary>Gives every text that the player reads, in the player's language.</summary>
public sealed partial class LocalizationService : ISingleton<LocalizationService>
{
    public const string TableFile = "texts/localizations.csv";

    private const string LanguagePreference = "Language";
    private const int FirstLanguage = 2; // column

    private static readonly ConcurrentDictionary<LocalizationLanguage, Dictionary<string, string>> Known = new();

    private readonly ConditionalWeakTable<string, Wording> _wordings = []; // how the texts that somebody still shows were written
    private Dictionary<string, string> _texts; // by the names of their keys; null until one is needed
    private JsonStorage _storage;

    /// <summary>For whoever puts a text together. Texts that stand as they were given are already written anew.</summary>
    public event Action OnLanguageChanged;

    public LocalizationLanguage Language { get; private set; }

    /// <summary>What players can choose from: the languages that this computer has letters for, the present one first.</summary>
    public IEnumerable<LocalizationLanguageResource> Languages => LocalizationLanguageResource.All
        .Where(resource => CanShow(resource.Language))
        .OrderBy(resource => resource.Language != Language);

    // English writes "Seed Tokens", but French "Jetons de graine": there the texts are shown as they were written.
    private bool WritesTitlesInCapitals => Language is LocalizationLanguage.en or LocalizationLanguage.id or LocalizationLanguage.vi;

    [GeneratedRegex("<[^<>]+>")]
    private static partial Regex Tag { get; }

    public static string Get(LocalizationKey key, LocalizationOptions options = default) =>
        Instance.Write(key, null, options);

    /// <summary>The first value replaces {0} in the text.</summary>
    public static string Get(LocalizationKey key, object value, LocalizationOptions options = default) =>
        Get(key, [value], options);

    public static string Get(LocalizationKey key, object value1, object value2, LocalizationOptions options = default) =>
        Get(key, [value1, value2], options);

    public static string Get(
        LocalizationKey key, object value1, object value2, object value3, LocalizationOptions options = default) =>
        Get(key, [value1, value2, value3], options);

    public static string Get(LocalizationKey key, object[] values, LocalizationOptions options = default) =>
        Instance.Write(key, values, options);

    /// <summary>In a language that the player only thinks about.</summary>
    public static string GetIn(LocalizationLanguage language, LocalizationKey key) =>
        Known.GetOrAdd(language, ReadTexts).GetValueOrDefault($"{key}") ?? Get(key);

    /// <summary>The key of a text that belongs to a thing, such as "tomato_title".</summary>
    public static LocalizationKey KeyOf(string name)
    {
        if (!Enum.TryParse(name, ignoreCase: true, out LocalizationKey key))
            ContentCheck.Report([new(TableFile, name.ToLowerInvariant(), "This text is missing. The game knows a new one when it is built again.")]);
        return key;
    }

    /// <summary>Two texts that make one name, with a space between them where the language has any.</summary>
    public static string Join(LocalizationKey first, LocalizationKey second)
    {
        var hasSpaces = Instance.Language is not (
            LocalizationLanguage.ja or LocalizationLanguage.zh or LocalizationLanguage.zh_HK or LocalizationLanguage.th);
        return $"{Get(first)}{(hasSpaces ? " " : "")}{Get(second)}";
    }

    /// <summary>Takes the language in which this device was left: the first picture comes before the saved game can be read.</summary>
    public void GoOn(Preferences preferences)
    {
        if (Enum.TryParse(preferences.GetText(LanguagePreference), out LocalizationLanguage language) && language != Language && CanShow(language))
            Read(language);
    }

    /// <summary>Takes the language of the saved game, or begins it with the present one.</summary>
    public void SyncWithStorage(JsonStorage storage)
    {
        _storage = storage;
        var saved = storage.Data.localization;
        if (!saved.isDeviceLanguageSet)
            Store();
        else if (saved.language != Language && CanShow(saved.language))
            ChangeLanguage(saved.language);
    }

    public void ChangeLanguage(LocalizationLanguage language)
    {
        Read(language);
        Store();
        foreach (var thing in (SceneObject[])[.. GameLoop.Current.Persistent?.Objects ?? [], .. GameLoop.Current.Scene?.Objects ?? []])
        {
            foreach (var label in thing.FindAll<Label>())
                label.Text = WriteAnew(label.Text);
        }

        OnLanguageChanged?.Invoke();
    }

    protected override void OnInit()
    {
        TextTags.Colors = TextEffectColorRepository.Read().EffectColors;
        Read(FindDeviceLanguage());
    }

    /// <summary>Without a table, every text is the name of its key.</summary>
    internal static string ReadTable()
    {
        var path = Path.Combine(AppFolders.Content, TableFile);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }

    /// <summary>The text of a row, or null when nobody has written it yet.</summary>
    internal static string TextOf(string[] row, LocalizationLanguage language) =>
        row.ElementAtOrDefault(FirstLanguage + (int)language) is { Length: > 0 } text ? text : null;

    internal static bool CanShow(LocalizationLanguage language) => Enum.IsDefined(language) && Fonts.CanShow($"{language}");

    internal string ProcessText(string text, LocalizationOptions options)
    {
        if (options.BreakToLines)
            text = text.Replace(" ", "<br>");

        var cased = options.CaseStyle switch
        {
            CaseStyle.TitleCase when WritesTitlesInCapitals => CultureInfo.CurrentCulture.TextInfo.ToTitleCase(text),
            CaseStyle.UpperCase => CultureInfo.CurrentCulture.TextInfo.ToUpper(text),
            _ => text,
        };

        // Only words change: tags are names used in code.
        return cased == text ? text : Tag.Replace(cased, tag => text.Substring(tag.Index, tag.Length));
    }

    private static LocalizationLanguage FindDeviceLanguage()
    {
        var culture = CultureInfo.CurrentUICulture;
        var name = culture.Name == "zh-HK" ? "zh_HK" : culture.TwoLetterISOLanguageName;
        return Enum.TryParse(name, out LocalizationLanguage language) && CanShow(language) && language != LocalizationLanguage.ar
            ? language
            : LocalizationLanguage.en; // also for Arabic, which players choose in the settings
    }

    private void Read(LocalizationLanguage language)
    {
        Language = language;
        Fonts.Language = $"{language}";

        // Numbers and capital letters follow the language of the game too, wherever they are written.
        var culture = new CultureInfo($"{language}".Replace('_', '-'), useUserOverride: false);
        if (language == LocalizationLanguage.ar)
            culture.NumberFormat = NumberFormatInfo.InvariantInfo; // Arabic separators don't fit the digits that we use
        CultureInfo.DefaultThreadCurrentCulture = culture;

        _texts = null;
    }

    private static Dictionary<string, string> ReadTexts(LocalizationLanguage language)
    {
        var (own, english) = (FirstLanguage + (int)language, FirstLanguage + (int)LocalizationLanguage.en);
        var texts = new Dictionary<string, string>();
        foreach (var row in LocalizationParser.Parse(ReadTable(), column => column == 0 || column == own || column == english))
            texts[row[0]] = TextOf(row, language) ?? TextOf(row, LocalizationLanguage.en);
        return texts;
    }

    private void Store()
    {
        _storage.Data.localization.language = Language;
        _storage.Data.localization.isDeviceLanguageSet = true;
        _storage.SaveNow();
        _storage.Preferences.Set(LanguagePreference, $"{Language}");
        _storage.Preferences.Save();
    }

    private string Write(LocalizationKey key, object[] values, LocalizationOptions options)
    {
        var raw = GetRawText(key);
        var text = ProcessText(values == null ? raw : string.Format(raw, values), options);
        if (ReferenceEquals(text, raw) && options != default)
            text = new string(text); // in another language, the options may make a difference
        if (text != "" && !_wordings.TryGetValue(text, out _))
            _wordings.TryAdd(text, new(key, values, options));
        return text;
    }

    /// <summary>Returns what doesn't come from here as it is.</summary>
    private string WriteAnew(string text) => text != null && _wordings.TryGetValue(text, out var wording)
        ? Write(wording.Key, wording.Values?.Select(value => value is string part ? WriteAnew(part) : value).ToArray(), wording.Options)
        : text;

    private string GetRawText(LocalizationKey key)
    {
        _texts ??= Known.GetOrAdd(Language, ReadTexts);
        return _texts.GetValueOrDefault($"{key}") ?? $"{key}".Replace('_', ' ');
    }

    private sealed record Wording(LocalizationKey Key, object[] Values, LocalizationOptions Options);
}
