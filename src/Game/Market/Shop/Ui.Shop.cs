namespace Sproutmere;

partial class Ui
{
    /// <summary>The room for a section.</summary>
    public const float ShopWidth = 1016;

    /// <summary>A section of the shop: its name beside a sign, and below it what it sells, as wide as the page.</summary>
    /// <param name="headEnd">Stands at the end of the line with the name: a countdown, an <see cref="InfoButton()"/>. May be null.</param>
    public static Column ShopSection(string icon, LocalizationKey title, SceneObject headEnd, params ReadOnlySpan<SceneObject> content) =>
        Column(12, Align.Stretch, TextRow(12, Image(icon).Size(66), Label(title, 50), Space(), headEnd).Height(80)).With(content);
}
