namespace Sproutmere.LuckyDefense;

/// <summary>Counts the seconds to the next wave once all enemies of this one have come.</summary>
public sealed class NextWaveTimer : Component
{
    private const float PulseScale = 0.18f;

    private SceneObject _clock;
    private Image _ring;
    private Label _text;
    private float _whole; // seconds that it began with
    private int _shownSeconds;
    private WaveManager _waves;

    public static NextWaveTimer Template() => Ui.View<NextWaveTimer>(timer => Ui.Area(
        timer._clock = Ui.Area(
            Ui.Image("ui/ring-track").Fill(),
            (timer._ring = Ui.Image("ui/ring-fill", FillFrom.TopBothSides)).Fill(),
            timer._text = Ui.Label("", 46),
            Ui.Image("icons/wave").Size(44).At(right: -8, bottom: -8)).Hidden()).Size(104));

    public void Construct(WaveManager waves) => _waves = waves;

    protected override void OnUpdate()
    {
        if (_clock.Active != _waves.IsWaitingForNext)
            (_clock.Active, _whole, _shownSeconds) = (_waves.IsWaitingForNext, _waves.RemainingTime, -1);
        if (!_clock.Active)
            return;

        _ring.Amount = _waves.RemainingTime / _whole;
        var seconds = (int)MathF.Ceiling(_waves.RemainingTime);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        _text.Text = $"{seconds}";
        _text.Transform.KillTweens(complete: true);
        _text.Transform.PunchScale(PulseScale, 0.28f, vibrato: 1);
    }
}
