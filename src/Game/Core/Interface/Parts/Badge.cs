namespace Sproutmere;

/// <summary>A red ball on the corner of a button: something is waiting there. It may show how many.</summary>
public sealed class Badge : Component
{
    internal Image Ball;
    internal Label Number;

    /// <summary>Shows a number, or hides the badge for 0.</summary>
    public int Count { set => Show(value > 0, $"{value}"); }

    /// <summary>Shows the ball without a number.</summary>
    public bool IsOn { set => Show(value, ""); }

    private void Show(bool isOn, string text)
    {
        Ball.Picture = Art.Get(text == "" ? "icons/ui/dot" : "ui/badge");
        Number.Text = text;
        Object.Active = isOn;
    }
}

partial class Ui
{
    public static Badge Badge() => View<Badge>(badge => (badge.Ball = Image("ui/badge")).Size(50).With(
        badge.Number = Label("", new TextStyle { Size = 28, Ink = Color.Clear }))).Also(new UINotificationAnimation()).Hidden();
}
