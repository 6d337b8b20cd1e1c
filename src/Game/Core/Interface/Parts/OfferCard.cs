namespace Sproutmere;

partial class Ui
{
    /// <summary>One of two or three ways to get something: a picture on rays, what is said about it, and a button at the foot.</summary>
    public static Column OfferCard(string icon, BaseButton button, params ReadOnlySpan<SceneObject> words)
    {
        var picture = Area(Rays(380), Image(icon).Size(210).At(top: -5)).Height(184);
        return Column(0, Align.Stretch, picture).With(words).With(Space(), button).On("ui/panel", new(24, 56, 24, 28)).Height(598).Grow();
    }
}
