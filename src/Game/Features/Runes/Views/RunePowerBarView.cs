namespace Sproutmere;

/// <summary>What all worn runes are worth together. The number counts to its new value, and the difference floats away.</summary>
public sealed class RunePowerBarView : Component
{
    private const float CountSeconds = 0.5f;
    private const float DeltaSeconds = 0.9f;
    private const float DeltaRise = 40;
    private const float PulseScale = 1.25f;

    internal static readonly Color NegativeColor = new(1, 0.35f, 0.35f, 1);
    private static readonly Color PositiveColor = new(0.56f, 1, 0.13f, 1);

    internal Label ValueLabel;
    internal Label DeltaLabel;
    internal Image Arrow;
    private int? _power;
    private Sequence _sequence;

    /// <summary>Shows a power without any motion.</summary>
    public void SetImmediate(int power)
    {
        _sequence?.Kill();
        _power = power;
        Rest(power);
    }

    public Sequence AnimateTo(int power)
    {
        var from = _power ?? power;
        SetImmediate(power);
        _sequence = this.Sequence().Unscaled().WhileActive();
        if (from == power)
            return _sequence;

        ValueLabel.Text = $"+{from}";
        var isMore = power > from;
        Arrow.Object.Active = DeltaLabel.Object.Active = true;
        Arrow.Picture = Art.Get(isMore ? "icons/arrow-up" : "icons/arrow-down");
        Arrow.Flash = (isMore ? PositiveColor : NegativeColor).WithAlpha(0.8f);
        DeltaLabel.Text = $"{power - from:+0;-0}";
        DeltaLabel.Style = DeltaLabel.Style with { Fill = isMore ? PositiveColor : NegativeColor };
        DeltaLabel.Rect.AnchoredPosition = DeltaLabel.Rect.AnchoredPosition with { Y = 0 };
        DeltaLabel.Alpha = 0;

        var value = ValueLabel.Transform;
        return _sequence
            .Insert(0, this.Count(from, power, CountSeconds, count => ValueLabel.Text = $"+{count}").Ease(Ease.OutQuad))
            .Insert(0, Arrow.Transform.PunchScale(0.3f, CountSeconds, vibrato: 4))
            .Insert(0, DeltaLabel.FadeTo(1, 0.15f))
            .Insert(0, DeltaLabel.Rect.MoveAnchoredYTo(DeltaRise, DeltaSeconds).Ease(Ease.OutQuad))
            .Insert(CountSeconds, value.ScaleTo(PulseScale, 0.12f).Ease(Ease.OutBack))
            .Insert(CountSeconds + 0.12f, value.ScaleTo(1, 0.14f).Ease(Ease.OutQuad))
            .Insert(DeltaSeconds - 0.25f, DeltaLabel.FadeTo(0, 0.25f))
            .Insert(DeltaSeconds, () => Rest(power));
    }

    private void Rest(int power)
    {
        ValueLabel.Text = $"+{power}";
        ValueLabel.Transform.LocalScale = Vector2.One;
        DeltaLabel.Object.Active = Arrow.Object.Active = false;
    }
}

partial class Ui
{
    /// <param name="width">92 high; a button may stand at its end.</param>
    public static RunePowerBarView RunePowerBar(float width)
    {
        var style = TextStyle.Label with { Size = 52, Fill = TextFill.Vertical(Color.Parse("#FFF3A0"), Color.Parse("#FFB41F")) };
        return View<RunePowerBarView>(bar => Image("icons/ui/toast").Size(width, 92).With(
            Image("icons/rune").Size(76).At(left: 10),
            (bar.Arrow = Image("icons/arrow-up")).Size(48).At(left: 88),
            bar.ValueLabel = Label("", style),
            Area(bar.DeltaLabel = Label("", 44)).Size(0).At(top: -30)));
    }
}
