using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>"Loading" with dots that appear one after another.</summary>
public sealed class LoadingText : Component
{
    private const string Dots = "...";
    private const float SecondsPerDot = 0.4f;

    public static Label Template(float size = 52)
    {
        var label = Ui.Label(Write(), size);
        label.Object.Add<LoadingText>();
        return label.Also(new LanguageListener(() => label.Text = Write())); // it is shown while the language changes

        static string Write() => LocalizationService.Get(loading, CaseStyle.TitleCase) + Dots;
    }

    protected override void OnUpdate()
    {
        var label = Object.Get<Label>();
        var dots = (int)(Loop.Time.UnscaledSeconds / SecondsPerDot) % (Dots.Length + 1);
        label.VisibleCharacters = label.CharacterCount - Dots.Length + dots;
    }
}
