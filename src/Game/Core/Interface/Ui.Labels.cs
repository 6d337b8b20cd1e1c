namespace Sproutmere;

/// <summary>Texts, and the pills, tags and signs they stand on.</summary>
partial class Ui
{
    /// <summary>A white text with an outline, in the player's language: names, titles, buttons.</summary>
    public static LocalizedRichText Label(LocalizationKey key, float size = 34) =>
        Label(key, TextStyle.Label with { Size = size });

    public static LocalizedRichText Label(LocalizationKey key, TextStyle style) =>
        Fitted(new LocalizedRichText { Style = style }).SetKey(key);

    /// <summary>The light green of what is added: "+20".</summary>
    public static Label Gain(string text, float size = 34) =>
        Label(text, new TextStyle { Size = size, Fill = Color.Parse("#B8F25C") });

    /// <summary>Golden letters for the great moments.</summary>
    public static TextStyle Golden(float size) =>
        TextStyle.Label with { Size = size, Fill = TextFill.Vertical(Color.Parse("#FFF3A0"), Color.Parse("#FFB01F")) };

    /// <summary>Brown text on a panel, in as many lines as it needs.</summary>
    public static LocalizedRichText Sentence(LocalizationKey key, float size = 32) => Label(key, Brown(size, TextAlign.Centre));

    public static Label Sentence(string text, float size = 32) => Label(text, Brown(size, TextAlign.Centre));

    /// <summary>Brown text that begins where reading begins.</summary>
    public static LocalizedRichText Words(LocalizationKey key, float size = 32) => Label(key, Brown(size, TextAlign.Start));

    public static Label Words(string text, float size = 32) => Label(text, Brown(size, TextAlign.Start));

    /// <summary>A dark pill with a sign over its left end. Its text is as large as its height allows.</summary>
    public static T Pill<T>(string icon, T text, float height = 44) where T : Label
    {
        text.Style = text.Style with { Size = PillTextSize(height) };
        return text.On("ui/pill", new(height * 1.19f, 0, height * 0.45f, 0)).Height(height)
            .With(Image(icon).Size(height * 1.12f).At(left: height * -0.07f));
    }

    /// <summary>A pill without a sign.</summary>
    public static T Pill<T>(T text, float height = 44) where T : Label
    {
        text.Style = text.Style with { Size = PillTextSize(height) };
        return text.On("ui/pill", new(height * 0.5f, 0, height * 0.5f, 0)).Height(height);
    }

    /// <summary>The sign over the end of a pill, for pills that change it.</summary>
    private static Image SignOf(Label pill) => pill.Object.Children[0].Get<Image>();

    /// <summary>How much the player has of something, 64 high, perhaps with a button to get more.</summary>
    public static Row Counter(Enum counted, Image icon, Label value, BaseButton plus = null) => Row(0,
            icon.Size(84).At(left: -18).Free(),
            value)
        .With(plus?.At(right: -6).Free())
        .On("ui/pill", new(84, 0, plus == null ? 46 : 54, 0)).Height(64)
        .Also(new Spotlight(counted));

    /// <summary>The remaining time, in a pill with a clock or another sign.</summary>
    public static RemainingTimeLabel Countdown(float height = 44, string icon = "icons/clock") =>
        Pill(icon, Fitted(new RemainingTimeLabel()), height);

    /// <summary>The same with a ring around the sign that empties with the time, as soon as the label knows its duration.</summary>
    public static RemainingTimeLabel RingCountdown(float height = 44, string icon = "icons/clock")
    {
        var countdown = Countdown(height, icon);
        var ring = Image("ui/ring-fill", FillFrom.TopClockwise);
        countdown.Ring = ring;
        SignOf(countdown).Size(height).With(Image("ui/ring-track").Size(height * 1.4f), ring.Size(height * 1.4f));
        return countdown;
    }

    /// <summary>A word between two lines, as the heading of the next part of a list.</summary>
    public static Row Divider(LocalizationKey word)
    {
        return Row(16, Line(), Sentence(word, 34), Line()).Height(48);

        static Patch Line() => Patch(Color.Parse("#E2BD85")).Height(4).Grow();
    }

    /// <summary>A ribbon, as wide as asked, with a large text, perhaps beside a sign.</summary>
    public static T Ribbon<T>(T text, string color = "red", float width = 740, float scale = 1.1f) where T : Content => text
        .On($"ui/ribbon-{color}", new(91 * scale, 0, 91 * scale, 32 * scale), scale).Size(width, 150 * scale);

    // Larger pills have more room around their text.
    private static float PillTextSize(float height) => 8 + height * 0.45f;

    private static TextStyle Brown(float size, TextAlign align) =>
        TextStyle.Sentence with { Size = size, Align = align, LineSpacing = 0.92f };
}
