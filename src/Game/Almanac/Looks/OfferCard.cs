namespace Sproutmere;

/// <summary>Cards that stand side by side when there are several ways to get something.</summary>
partial class Ui
{
    /// <summary>A white card: a picture on rays, what is said about it, and a button at the foot.</summary>
    public static Column OfferCard(string icon, BaseButton button, params ReadOnlySpan<SceneObject> words) => OfferCard(Image(icon), button, words);

    /// <inheritdoc cref="OfferCard(string, BaseButton, ReadOnlySpan{SceneObject})"/>
    public static Column OfferCard(Image picture, BaseButton button, params ReadOnlySpan<SceneObject> words) =>
        Column(0, Align.Stretch, Area(Rays(315), picture.Size(210)).Height(184)).With(words).With(Space(), button)
            .On("ui/panel", new(24, 56, 24, 28)).Height(598).Grow();
}
