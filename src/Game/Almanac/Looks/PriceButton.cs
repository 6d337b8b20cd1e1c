namespace Sproutmere;

/// <summary>A button with a price below its word.</summary>
public class PriceButton : CostlyButton
{
    private static readonly Color TooDear = Color.Parse("#EF6B50");

    internal Image Sign;
    private float _signRoom;

    internal Label Price
    {
        get;
        set => (field, _signRoom) = (value, value.Padding.Left);
    }

    /// <summary>A price that the player can't pay is red; the button still answers.</summary>
    public void SetPrice(CurrencyType currency, float amount, bool isAffordable = true) =>
        SetPrice(Ui.IconOf(currency), GameUtilities.ChangeMoneyFormat(amount), isAffordable);

    /// <param name="sign">Without one, the text has the whole pill.</param>
    public void SetPrice(Picture sign, string price, bool isAffordable = true)
    {
        Sign.Picture = sign;
        Price.Padding = Price.Padding with { Left = sign == null ? Price.Padding.Right : _signRoom };
        Price.Text = price;
        Price.Style = Price.Style with { Fill = isAffordable ? Color.White : TooDear };
    }
}

partial class Ui
{
    /// <summary>A button with a word and a price, 144 high.</summary>
    public static PriceButton PriceButton(LocalizationKey word, ButtonColor color = ButtonColor.Green) =>
        PriceButton(new PriceButton(), word, color);

    public static PriceButton PriceButton(Label word, ButtonColor color = ButtonColor.Green) =>
        PriceButton(new PriceButton(), word, color);

    /// <summary>The same for a kind of price button with an answer of its own.</summary>
    public static T PriceButton<T>(T button, LocalizationKey word, ButtonColor color = ButtonColor.Green) where T : PriceButton =>
        PriceButton(button, Label(word, 48), color);

    /// <summary>A button that shows nothing but its price, 116 high.</summary>
    public static PriceButton CostButton(ButtonColor color = ButtonColor.Green)
    {
        var button = new PriceButton { Price = Pill("icons/gem", Label(""), 64) };
        button.Sign = SignOf(button.Price);
        return Press(button, color, button.Price.At(38, 18, 38, 30));
    }

    public static T PriceButton<T>(T button, Label word, ButtonColor color) where T : PriceButton
    {
        button.Price = Pill("icons/gem", Label(""), 50);
        button.Price.Style = button.Price.Style with { Size = 34 };
        button.Sign = SignOf(button.Price);
        return Press(button, color, Column(-4, word, button.Price).At(24, 12, 24, 18));
    }

    /// <summary>The round arrow beside its price, 144 high: other cards, other perks.</summary>
    public static PriceButton RerollButton() => RerollButton(new PriceButton());

    public static T RerollButton<T>(T button) where T : PriceButton
    {
        button.Price = Pill("icons/coin", Label(""), 66);
        button.Sign = SignOf(button.Price);
        return Press(button, ButtonColor.Blue, Row(20, Image("icons/reroll").Size(84), button.Price).At(16, 0, 16, FaceRise));
    }
}
