namespace Sproutmere;

/// <summary>Signs and tags of what the almanac lists.</summary>
partial class Ui
{
    /// <summary>The sign of a currency. What costs nothing shows a gem.</summary>
    public static Picture IconOf(CurrencyType currency) => (CurrencySettings.Of(currency) ?? CurrencySettings.Of(CurrencyType.Gem)).Icon;

    /// <summary>A tag in the colour of a rarity, which the text names.</summary>
    public static RarityTag RarityTag(float width = 208) =>
        Fitted(new RarityTag { Style = TextStyle.Label with { Size = 32 } })
            .On("icons/rarity/tag-common", new(30, 0, 30, 5)).Size(width, 56);
}
