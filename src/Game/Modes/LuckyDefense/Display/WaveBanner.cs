namespace Sproutmere.LuckyDefense;

/// <summary>Announces each wave but the first, above the road: the player goes on meanwhile, and sees all that walk there.</summary>
public sealed class WaveBanner : Component
{
    private const float FADE_IN_DURATION = 0.25f;
    private const float VISIBLE_DURATION = 1;
    private const float FADE_OUT_DURATION = 0.3f;
    private const float START_TEXT_SCALE = 0.86f;
    private const float Middle = 212;

    private Group _band;
    private Label _text;
    private LevelManager _level;

    public static WaveBanner Template() => Ui.View<WaveBanner>(banner => Ui.Area(
        banner._band = Ui.Group(
            Ui.Image("tower/wave-banner").Size(1080, 132).CentreAt(540, Middle),
            (banner._text = Ui.Label("", Ui.Golden(88))).Width(1000).CentreAt(540, Middle))));

    public void Construct(WaveManager waves, LevelManager level)
    {
        _level = level;
        waves.CurrentWaveNumber.OnChanged += Show;
    }

    protected override void OnCreated()
    {
        _band.Alpha = 0;
        _band.BlocksPointer = false;
    }

    private void Show(int wave)
    {
        _text.Text = WaveView.Describe(wave, _level.Data.Waves.Count, CaseStyle.UpperCase);
        _text.Transform.LocalScale = new(START_TEXT_SCALE);
        this.KillTweens();
        this.Sequence()
            .Append(_band.FadeTo(1, FADE_IN_DURATION))
            .Join(_text.Transform.ScaleTo(1, FADE_IN_DURATION).Ease(Ease.OutBack))
            .Wait(VISIBLE_DURATION)
            .Append(_band.FadeTo(0, FADE_OUT_DURATION));
    }
}
