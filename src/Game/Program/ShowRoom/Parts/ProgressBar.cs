namespace Sproutmere;

/// <summary>A bar that leads from level to level: what is too much for one goes on in the next.</summary>
public sealed class ProgressBar : Component
{
    private const float FillSeconds = 0.4f;

    private readonly Label _levelText = Ui.Label("", 34);
    private readonly Label _needleText = Ui.Label("", 26);
    private Image _fill;
    private UiRect _needle;
    private ValueTween _filling;
    private float _goal; // in levels

    public int Level { get; private set; } = 1;

    public static ProgressBar Template(float width) => Ui.View<ProgressBar>(bar =>
    {
        bar._fill = Ui.Image("ui/progress-gold", FillFrom.Left, 0).Fill(margin: 7);
        var needle = Ui.Pill(bar._needleText, 40).At(left: 0, top: 48);
        bar._needle = needle.Rect;
        return Ui.Image("ui/progress-track").Size(width, 52).With(
            bar._fill,
            Ui.Area(needle).Fill(),
            Ui.Image("icons/rarity/hex-rare").Size(92).At(left: -40).With(bar._levelText));
    });

    /// <param name="val">1 for a whole level.</param>
    public void Fill(float val)
    {
        if (val <= 0)
            return;

        _goal += val;
        if (_filling is not { IsRunning: true })
            GoOn();
    }

    public void Reset()
    {
        _filling?.Kill();
        (_goal, Level, _fill.Amount) = (0, 1, 0);
        Show();
    }

    protected override void OnEnabled() => Show();

    private void GoOn() => _filling = Run(Math.Min(1, _goal - (Level - 1))).Then(() =>
    {
        if (_goal > Level)
        {
            Level++;
            _filling = Run(0).Then(GoOn);
        }
        else if (_goal - (Level - 1) > _fill.Amount)
            GoOn(); // more came meanwhile
    });

    private ValueTween Run(float amount) => _fill.FillTo(amount, FillSeconds).Ease(Ease.Linear).OnUpdate(Show);

    private void Show()
    {
        _levelText.Text = $"{Level}";
        _needleText.Text = Percent.Write(100 * _fill.Amount);
        (_needle.AnchorMin, _needle.AnchorMax) = (_needle.AnchorMin with { X = _fill.Amount }, _needle.AnchorMax with { X = _fill.Amount });
    }
}
