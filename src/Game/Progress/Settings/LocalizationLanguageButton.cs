namespace TobHelper;

/// <summary>A language of the list, named as its speakers write it.</summary>
public sealed class LocalizationLanguageButton : BaseButton
{
    private static readonly TextStyle Plain = TextStyle.Sentence with { Size = 42, Align = TextAlign.Start, Wrap = false };
    private static readonly TextStyle Selected = TextStyle.Label with { Size = 42, Align = TextAlign.Start };

    private Label _text;

    public event Action<LocalizationLanguageButton> OnSelected;

    public LocalizationLanguage Language { get; private init; }

    public static LocalizationLanguageButton Template(LocalizationLanguageResource language)
    {
        var text = Ui.Label(language.Name, Plain);
        var face = Ui.Area(Ui.Image($"icons/flag/{language.Language}").Size(94).At(left: 18), text.At(left: 126)).At(0, 0, 0, 10);
        return Ui.Image("ui/panel").Size(392, 126).With(face).Object.Add(
            new LocalizationLanguageButton { Language = language.Language, Face = (UiRect)face.Transform, _text = text });
    }

    public void SetState(bool isSelected)
    {
        var ground = Object.Get<Image>();
        (ground.Picture, ground.CornerScale) = isSelected ? (Art.Get("ui/button-primary"), 1) : (Art.Get("ui/panel"), 0.6f);
        _text.Style = isSelected ? Selected : Plain;
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        OnSelected?.Invoke(this);
    }
}
