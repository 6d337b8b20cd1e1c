namespace Sproutmere;

/// <summary>A line with a sign, a name and a value, and perhaps what the next level adds.</summary>
public sealed class StatRow : Component
{
    internal Image Icon;
    internal Label Name;
    internal Label Value;
    internal Label Gain;

    public void Show(Picture icon, string name, string value, string gain = "")
    {
        Icon.Picture = icon;
        Name.Text = name;
        Value.Text = value;
        Gain.Text = gain;
    }

    /// <summary>Lets the gain jump into the value, which counts up.</summary>
    public Sequence CountUp(float from, float to, Func<float, string> format)
    {
        Value.Text = format(from);
        return this.Sequence()
            .Append(Gain.Transform.ScaleTo(1.4f, 0.2f))
            .Append(Gain.Transform.ScaleTo(0, 0.15f).Ease(Ease.InBack))
            .Append(Value.Transform.ScaleTo(1.35f, 0.12f).Ease(Ease.OutBack))
            .Join(this.Animate(from, to, 0.35f, value => Value.Text = format(value)))
            .Append(Value.Transform.ScaleTo(1, 0.14f))
            .Append(() => Gain.Transform.LocalScale = Vector2.One);
    }
}

partial class Ui
{
    private static readonly TextStyle NameStyle =
        TextStyle.Sentence with { Size = 30, Align = TextAlign.Start, LineSpacing = 0.85f };

    /// <summary>A line for a stat, 72 high.</summary>
    public static StatRow StatRow() => View<StatRow>(row => TextRow(10,
        (row.Icon = Image("icons/stat/attack")).Size(60),
        row.Name = Label("", NameStyle).Height(62).Grow(),
        TextRow(16, row.Gain = Gain("", 30), row.Value = Label("", 36))).On("ui/panel-inset", new(12, 0, 18, 0)).Height(72));
}
