namespace Sproutmere;

/// <summary>What tells how good an offer is.</summary>
partial class Ui
{
    /// <summary>A burst that says "50% more", so that nobody takes it for a discount.</summary>
    public static ValueBadge ValueBadge(float size = 160) => View<ValueBadge>(badge =>
        Image("ui/value-badge").Size(size).With(
            Column(size * -0.07f, badge.Text = Label("", size * 0.25f), Label(LocalizationKey.more_for_the_price, size * 0.17f)).Turn(8)));

    /// <summary>How long an offer stays, between the ribbon of a popup and what it holds.</summary>
    public static SceneObject OfferTime(RemainingTimeLabel time) => Area(time.At(top: -62)).Height(0);

    /// <summary>A pale price, crossed out.</summary>
    public static Label OldPrice(float size = 50)
    {
        var price = Label("", TextStyle.Label with { Size = size, Fill = Color.Parse("#D9BFCB") });
        return price.With(Patch(Color.Parse("#E0413B"), 4).Height(size * 0.13f).At(left: -12, right: -12).Turn(4));
    }
}

public sealed class ValueBadge : Component
{
    internal Label Text;

    /// <summary>How much more an offer holds than it costs, in percent. With 0 the badge is gone.</summary>
    public int Value
    {
        set
        {
            Object.Active = value > 0;
            Text.Text = $"{value / 100f:P0}";
        }
    }
}
