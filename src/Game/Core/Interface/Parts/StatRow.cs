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
}

partial class Ui
{
    /// <summary>A line for a stat, 72 high.</summary>
    public static StatRow StatRow() => View<StatRow>(row => Row(16,
        (row.Icon = Image("icons/stat/attack")).Size(60),
        row.Name = Words("", 30),
        Space(),
        row.Gain = Gain("", 30),
        row.Value = Label("", 36)).On("ui/panel-inset", new(14, 0, 24, 0)).Height(72));
}
