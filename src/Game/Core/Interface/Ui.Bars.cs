namespace Sproutmere;

partial class Ui
{
    /// <summary>A bar in its groove. The text, if any, stands in the middle.</summary>
    public static BarFill Bar(string color, float height, Label text = null)
    {
        var rim = height / 7;
        var (fill, white) = (Image($"ui/progress-{color}", FillFrom.Left).Fill(rim), Image("ui/progress-white", FillFrom.Left).Fill(rim));
        var groove = Image("ui/progress-track").Height(height).With(white, fill);
        if (text != null)
            groove.With(text);
        return groove.Object.Add(new BarFill(fill, white));
    }
}
