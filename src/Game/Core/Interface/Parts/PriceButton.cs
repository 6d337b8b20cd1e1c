namespace Sproutmere;

/// <summary>A button that says what it costs, in a dark pill below its word.</summary>
public class PriceButton : BaseButton
{
    private static readonly Color TooDear = Color.Parse("#EF6B50");

    internal Label Word { get; init; }
    internal Label Price { get; init; }
    internal Image Sign { get; init; }

    /// <summary>A price too high for the player stands there in red; the button still answers.</summary>
    public void SetPrice(CurrencyType currency, float amount, bool isAffordable = true) =>
        SetPrice(Ui.IconOf(currency), GameUtilities.ChangeMoneyFormat(amount), isAffordable);

    public void SetPrice(Picture sign, string price, bool isAffordable = true)
    {
        Sign.Picture = sign;
        Price.Text = price;
        Price.Style = Price.Style with { Fill = isAffordable ? Color.White : TooDear };
        Price.Object.Active = true;
    }

    /// <summary>An ad pays for it, so many times.</summary>
    public void SetAdvert(int left, int most) => SetPrice(Art.Get("icons/ad"), $"{left}/{most}");

    /// <summary>Only the word stays, in the middle.</summary>
    public void HidePrice() => Price.Object.Active = false;
}
