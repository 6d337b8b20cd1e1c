namespace Sproutmere;

/// <summary>How long the player still has to hold out. In the last seconds the clock pulses.</summary>
public sealed class EndlessTimeCounter : Component
{
    private const float PulseScale = 1.1f;
    private const float PulseSeconds = 0.5f;

    private static readonly Color Urgent = Color.Parse("#FFE45C"); // on a red ribbon

    private Label _text;
    private Image _timerIcon;
    private TextStyle _style;
    private Tween _pulse;
    private int _shownSeconds = -1;
    private EndlessMatchController _match;
    private EndlessModeSettings _settings;

    public static EndlessTimeCounter Template() => Ui.View<EndlessTimeCounter>(counter => Ui.Ribbon(
        Ui.Row(18, counter._timerIcon = Ui.Image("icons/clock").Size(76), counter._text = Ui.Label("", 62)), width: 460, scale: 0.76f).Object);

    public void Construct(EndlessMatchController match, EndlessModeSettings settings) => (_match, _settings) = (match, settings);

    /// <summary>"2:34".</summary>
    public static string Format(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    protected override void OnCreated() => _style = _text.Style;

    protected override void OnUpdate()
    {
        var seconds = (int)MathF.Ceiling(_match.RemainingTime);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        _text.Text = Format(seconds);
        if (_pulse == null && _match.IsFighting && seconds <= _settings.FinalCountdownSeconds)
            StartFinalCountdown();
    }

    private void StartFinalCountdown()
    {
        _text.Style = _style with { Fill = Urgent };
        _pulse = _timerIcon.Transform.ScaleTo(PulseScale, PulseSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).WhileActive();
    }
}
