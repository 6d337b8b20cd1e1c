namespace Sproutmere;

/// <summary>Cards that stand side by side when there are several ways to get something.</summary>
partial class Ui
{
    /// <summary>A white card: a picture on rays, what is said about it, and a button at the foot.</summary>
    public static Column OfferCard(string icon, BaseButton button, params ReadOnlySpan<SceneObject> words) =>
        Card(icon, 210, button, words).On("ui/panel", new(24, 56, 24, 28)).Height(598).Grow();

    /// <summary>A card in the colour of a rarity, for something sold in several sizes.</summary>
    public static Column PackageCard(Rarity color, string icon, BaseButton button, params ReadOnlySpan<SceneObject> words) =>
        Card(icon, 184, button, words)
            .On(Art.Get("icons/rarity/square-rare").Of(color).Name, new(18, 64, 18, 26)).Height(598).Grow();

    private static Column Card(string icon, float size, BaseButton button, ReadOnlySpan<SceneObject> words) =>
        Column(0, Align.Stretch, Area(Rays(size * 1.5f), Image(icon).Size(size)).Height(184)).With(words).With(Space(), button);
}
