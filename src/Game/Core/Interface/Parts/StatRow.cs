namespace Sproutmere;

/// <summary>A line with a sign, a name and a value, and perhaps what the next level adds.</summary>
public sealed class StatRow : Component
{
    private const float Swell = 1.1f; // more would touch long names

    internal Image Icon;
    internal Label Name;
    internal Label Value;
    internal Label Gain;
    internal Particles Landing;

    public void Show(Picture icon, string name, string value, string gain = "")
    {
        Icon.Picture = icon;
        Name.Text = name;
        Value.Text = value;
        Gain.Text = gain;
    }

    /// <summary>Lets the gain fly into the value, which counts up in its colour.</summary>
    public Sequence CountUp(float from, float to, Func<float, string> format)
    {
        Value.Text = format(from);
        return this.Sequence()
            .Append(Gain.Transform.ScaleTo(Swell, 0.2f))
            .Append(this.Animate(0, 1, 0.25f, FlyGain).Ease(Ease.InQuad))
            .Append(Land)
            .Append(Value.Transform.ScaleTo(1.35f, 0.12f).Ease(Ease.OutBack))
            .Join(this.Animate(from, to, 0.35f, value => Value.Text = format(value)))
            .Append(Value.Transform.ScaleTo(1, 0.14f))
            .Append(Rest);

        // The row goes on arranging itself, so both ends of the way may move.
        void FlyGain(float share)
        {
            var place = Gain.Rect.LocalPoint - Gain.Rect.AnchoredPosition;
            Gain.Rect.AnchoredPosition = share * (Value.Rect.LocalPoint - place);
            Gain.Transform.LocalScale = new(float.Lerp(Swell, 0.8f, share));
        }

        void Land()
        {
            Gain.Transform.LocalScale = Vector2.Zero;
            Value.Style = Value.Style with { Fill = Gain.Style.Fill };
            Landing.Play();
        }

        void Rest()
        {
            (Gain.Rect.AnchoredPosition, Gain.Transform.LocalScale) = (Vector2.Zero, Vector2.One);
            Value.Style = Value.Style with { Fill = Color.White };
        }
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
        TextRow(16, row.Gain = Gain("", 30), (row.Value = Label("", 36)).With(row.Landing = Effect("gain-arrival"))))
            .On("ui/panel-inset", new(12, 0, 18, 0)).Height(72));
}
