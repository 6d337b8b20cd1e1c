namespace Sproutmere;

/// <summary>Texts, and the pills, tags and signs they stand on.</summary>
partial class Ui
{
    /// <summary>A white text with an outline, in the player's language: names, titles, buttons.</summary>
    public static LocalizedRichText Label(LocalizationKey key, float size = 34) =>
        Fitted(new LocalizedRichText { Style = TextStyle.Label with { Size = size } }).SetKey(key);

    /// <summary>Brown text on a panel, in as many lines as it needs.</summary>
    public static LocalizedRichText Sentence(LocalizationKey key, float size = 32) =>
        Fitted(new LocalizedRichText { Style = TextStyle.Sentence with { Size = size } }).SetKey(key);

    public static Label Sentence(string text, float size = 32) => Label(text, TextStyle.Sentence with { Size = size });

    /// <summary>A dark pill with a sign over its left end. Its text is as large as its height allows.</summary>
    public static T Pill<T>(string icon, T text, float height = 44) where T : Label
    {
        text.Style = text.Style with { Size = height * 0.66f };
        return text.On("ui/pill", new(height * 1.19f, 0, height * 0.45f, 0)).Height(height)
            .With(Image(icon).Size(height * 1.12f).At(left: height * -0.07f));
    }

    /// <summary>A pill without a sign.</summary>
    public static T Pill<T>(T text, float height = 44) where T : Label
    {
        text.Style = text.Style with { Size = height * 0.66f };
        return text.On("ui/pill", new(height * 0.5f, 0, height * 0.5f, 0)).Height(height);
    }

    /// <summary>What is left of a time, in a pill with a clock.</summary>
    public static RemainingTimeLabel Countdown(float height = 44) => Pill("icons/clock", Fitted(new RemainingTimeLabel()), height);

    /// <summary>A ribbon, as wide as asked, with a large text.</summary>
    public static T Ribbon<T>(T text, string color = "red", float width = 740, float scale = 1.1f) where T : Label => text
        .On($"ui/ribbon-{color}", new(91 * scale, 0, 91 * scale, 32 * scale), scale).Size(width, 150 * scale);
}
