using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>The time until a plant is ripe. When care shortens it, the player sees by how much.</summary>
public sealed class GrowthTimer : Component
{
    private const float SecondsToSeeSaved = 0.45f;
    private const float SwellSeconds = 0.12f;
    private const float CountSeconds = 0.6f;
    private const float SettleSeconds = 0.18f;
    private const float Swell = 1.25f;

    private static readonly Color Green = Color.Parse("#A6FFB3");

    private readonly Label _text = Ui.Label("");
    private readonly FadeText _saved = Ui.FadeText(new FadeText { Style = TextStyle.Label with { Size = 44, Fill = Green }, Rise = -24 });
    private SceneObject _pill;
    private int _shown = -1;

    /// <summary>It is just counting down to a shorter time.</summary>
    public bool IsCounting { get; private set; }

    public static GrowthTimer Template()
    {
        var timer = new GrowthTimer();
        timer._pill = Ui.Pill("icons/clock", timer._text, 46);
        return Ui.Area(timer._pill, timer._saved.At(top: 32)).Size(0).Add(timer);
    }

    /// <summary>A time in hours, minutes and seconds, without those that are 0 at the front.</summary>
    public static string Format(int seconds)
    {
        var span = TimeSpan.FromSeconds(seconds);
        return span switch
        {
            { TotalHours: >= 1 } => LocalizationService.Get(timer_hms, (int)span.TotalHours, span.Minutes, span.Seconds),
            { Minutes: > 0 } => LocalizationService.Get(timer_ms, span.Minutes, span.Seconds),
            _ => LocalizationService.Get(timer_s, span.Seconds),
        };
    }

    public void Show(float seconds)
    {
        if (!IsCounting)
            ShowSeconds((int)MathF.Ceiling(seconds));
    }

    /// <summary>Shows that the plant needs less time now.</summary>
    public void CountDown(int from, int to)
    {
        Stop();
        if (from <= to)
            return;

        IsCounting = true;
        ShowSeconds(from);
        this.Sequence()
            .Append(() => _saved.Play($"-{Format(from - to)}"))
            .Wait(SecondsToSeeSaved)
            .Append(() =>
            {
                AudioManager.Instance.PlaySound(AudioType.TimeProgress);
                _text.Style = _text.Style with { Fill = Green };
            })
            .Append(_pill.Transform.ScaleTo(Swell, SwellSeconds))
            .Append(this.Count(from, to, CountSeconds, ShowSeconds).Ease(Ease.OutSine))
            .Append(_pill.Transform.ScaleTo(1, SettleSeconds))
            .Then(Stop);
    }

    protected override void OnDisabled() => Stop();

    private void Stop()
    {
        this.KillTweens();
        IsCounting = false;
        _pill.Transform.LocalScale = Vector2.One;
        _text.Style = _text.Style with { Fill = Color.White };
    }

    private void ShowSeconds(int seconds)
    {
        if (_shown == seconds)
            return;

        _shown = seconds;
        _text.Text = Format(seconds);
        _pill.Active = seconds > 0;
    }
}
