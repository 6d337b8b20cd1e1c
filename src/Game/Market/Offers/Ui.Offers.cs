namespace Sproutmere;

/// <summary>What tells how good an offer is.</summary>
partial class Ui
{
    private static readonly Rarity[] SizeColors = [Rarity.Uncommon, Rarity.Rare, Rarity.Epic];

    /// <summary>A burst that says "50% more", so that nobody takes it for a discount.</summary>
    public static ValueBadge ValueBadge(float size = 160) => View<ValueBadge>(badge =>
        Image("ui/value-badge").Size(size).With(
            Column(size * -0.07f, badge.Text = Label("", size * 0.25f), Label(LocalizationKey.more_for_the_price, size * 0.17f)).Turn(8)));

    /// <summary>How long an offer stays, between the ribbon of a popup and what it holds.</summary>
    public static SceneObject OfferTime(RemainingTimeLabel time) => Area(time.At(top: -62)).Height(0);

    /// <summary>A card of something that is sold in three sizes.</summary>
    /// <param name="size">From 0, the smallest.</param>
    /// <param name="bonus">Comes on top of the amount. May be 0.</param>
    public static SceneObject SizeOffer(int size, SceneObject heap, int amount, int bonus, BaseButton buyButton) =>
        Column(0, Align.Stretch,
                Area(Area(Rays(330, Color.White.WithAlpha(0.5f))).At(-4, 14, -4, 0).Also(new Clip()), heap).Height(250),
                Label($"{amount:N0}", 72), Gain(bonus > 0 ? $"+{bonus}" : "", 40).Height(52), Space(), buyButton.Height(104))
            .On(SizeGround(size), new(18, 20, 18, 26)).Height(520).Grow();

    /// <summary>Buys something that is sold in three sizes. The largest has a golden one.</summary>
    public static BaseButton SizeButton(int size, string price, Action buy)
    {
        var button = Button(Label(price, 44), size == 2 ? ButtonColor.Gold : ButtonColor.Green);
        button.Clicked += buy;
        return button;
    }

    /// <summary>The picture behind such an offer.</summary>
    public static string SizeGround(int size) => Art.Get("icons/rarity/square-common").Of(SizeColors[size]).Name;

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
            Text.Text = Percent.Write(value);
        }
    }
}
