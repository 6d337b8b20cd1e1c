namespace Sproutmere;

partial class Ui
{
    /// <summary>A button with a word, 144 high. The word shrinks when the button is too narrow for it.</summary>
    public static BaseButton Button(LocalizationKey word, ButtonColor color = ButtonColor.Green) => Button(Label(word, 60), color);

    public static BaseButton Button(Label word, ButtonColor color = ButtonColor.Green) => Button(color, word.At(24, 24, 24));

    public static BaseButton Button(ButtonColor color, params ReadOnlySpan<SceneObject> face)
    {
        var button = Press(new BaseButton(), PictureOf(color), face);
        button.GreyPicture = Art.Get("ui/button-disabled");
        return button;
    }

    /// <summary>A button with a word and its price below, 144 high.</summary>
    public static PriceButton PriceButton(LocalizationKey word, ButtonColor color = ButtonColor.Green)
    {
        var (label, price) = (Label(word, 48), Pill("icons/gem", Label(""), 50));
        var button = Press(
            new PriceButton { Word = label, Price = price, Sign = price.Object.Children[0].Get<Image>() },
            PictureOf(color),
            Column(-4, label, price).At(24, 12, 24, 18));
        button.GreyPicture = Art.Get("ui/button-disabled");
        return button;
    }

    /// <summary>The sign of a currency, without its name.</summary>
    public static Picture IconOf(CurrencyType currency) => Art.Get("icons/" + currency switch
    {
        CurrencyType.Coin => "coin",
        CurrencyType.SkipIts => "skip-it",
        CurrencyType.SeedToken => "seed-token",
        CurrencyType.Tool => "tool",
        CurrencyType.ArtifactKey => "artifact-key",
        CurrencyType.BoardToken => "board-token",
        CurrencyType.RuneKey => "rune-key",
        CurrencyType.Fertilizer => "fertilizer",
        CurrencyType.DefenseCoin => "defense-coin",
        CurrencyType.DefenseDiamond => "defense-diamond",
        _ => "gem",
    });

    private static string PictureOf(ButtonColor color) => color switch
    {
        ButtonColor.Blue => "ui/button-secondary",
        ButtonColor.Gold => "ui/button-gold",
        ButtonColor.Red => "ui/button-danger",
        _ => "ui/button-primary",
    };
}

public enum ButtonColor
{
    Green, // the main answer
    Blue, // the others
    Gold, // playing and buying, one a screen
    Red, // what can't be undone
}
