namespace TobHelper;

/// <summary>The list of languages. The chosen one is applied when the list closes.</summary>
public sealed class LocalizationLanguagesView : IPopup, IOnDemand
{
    private const float CurtainSeconds = 0.5f; // a shorter curtain would only flash

    private readonly LocalizationLanguageButton[] _languageButtons =
        [.. LocalizationService.Instance.Languages.Select(LocalizationLanguageButton.Template)];

    private LocalizedRichText _title;
    private LocalizationLanguage _selectedLanguage;

    public static SceneObject Template() => Ui.Popup<LocalizationLanguagesView>(popup =>
    [
        popup._title = Ui.Title(LocalizationKey.language, "blue"),
        Ui.Grid(columns: 2, 24, [.. popup._languageButtons.Select(button => button.Object)]),
    ], top: 196);

    protected override void OnInit()
    {
        foreach (var button in _languageButtons)
            button.OnSelected += sender => UpdateSelectedLanguage(sender.Language);
        CloseButton.Clicked += () => Apply().Forget();
    }

    protected override void OnBeforeShow()
    {
        UpdateSelectedLanguage(LocalizationService.Instance.Language);

        // The present one first, the others always in the same order
        foreach (var language in LocalizationService.Instance.Languages.Reverse())
            Array.Find(_languageButtons, button => button.Language == language.Language).Object.MoveToBack();
    }

    private void UpdateSelectedLanguage(LocalizationLanguage language)
    {
        _selectedLanguage = language;
        _title.Text = LocalizationService.GetIn(language, LocalizationKey.language);
        foreach (var button in _languageButtons)
            button.SetState(button.Language == language);
    }

    private async Task Apply()
    {
        if (_selectedLanguage == LocalizationService.Instance.Language)
            return;

        LoadingView.Show(isTransparent: false);
        LocalizationService.Instance.ChangeLanguage(_selectedLanguage);
        await Loop.Waits.UnscaledSeconds(CurtainSeconds);
        LoadingView.Hide();
    }
}
