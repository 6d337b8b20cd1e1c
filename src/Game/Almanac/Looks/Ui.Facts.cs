namespace Sproutmere;

partial class Ui
{
    /// <summary>Two or three of these side by side tell what something costs and brings: a sign, a name and, below it, the value.</summary>
    public static Row Fact(string icon, LocalizationKey name, Label value)
    {
        value.Style = value.Style with { Size = 54, Align = TextAlign.Start };
        return TextRow(22, Image(icon).Size(86), Column(-6, Align.Stretch, Words(name, 32), value).Grow())
            .On("ui/panel-inset", new(26, 12, 16, 12)).Height(150).Grow();
    }

    /// <summary>A picture on a ground with rays, as wide as its popup.</summary>
    public static SceneObject Stage(float height, Patch ground, params ReadOnlySpan<SceneObject> content) =>
        Area(ground.Fill(), Rays(1500, Color.Parse("#FFF3C4").WithAlpha(0.8f))).With(content).Also(new Clip { Corner = 28 }).Height(height);
}
