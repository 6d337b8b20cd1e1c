using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>Tells how the battle is won and lost, and later announces each wave, above the road: the player goes on meanwhile, and sees all that walk there.</summary>
public sealed class WaveBanner : Component
{
    private const float FadeInDuration = 0.25f;
    private const float VisibleDuration = 1;
    private const float SecondsForGoal = 5;
    private const float FadeOutDuration = 0.3f;
    private const float StartTextScale = 0.86f;
    private const float Middle = 212;
    private const float BandWidth = 1700; // its ends fade away
    private const float WaveSize = 88;
    private const float GoalSize = 44; // in two lines

    private Group _band;
    private Image _ground;
    private Label _text;
    private LevelManager _level;
    private Func<string> _write;

    public static WaveBanner Template() => Ui.View<WaveBanner>(banner => Ui.Area(
        banner._band = Ui.Group(
            (banner._ground = Ui.Image("tower/wave-banner")).Size(BandWidth, 150).CentreAt(540, Middle),
            (banner._text = Ui.Label("", Ui.Golden(WaveSize))).Width(1000).CentreAt(540, Middle)
                .Also(new LanguageListener(() => banner._text.Text = banner._write())))));

    public void Construct(WaveManager waves, LevelManager level)
    {
        _level = level;
        waves.CurrentWaveNumber.OnChanged += wave =>
            Show(() => LocalizationService.Get(wave_with_number, wave, level.Data.Waves.Count, CaseStyle.UpperCase), WaveSize, VisibleDuration);
    }

    protected override void OnCreated()
    {
        _ground.Fit = PictureFit.Stretch;
        _band.Alpha = 0;
        _band.BlocksPointer = false;
        Show(() => $"{LocalizationService.Get(defense_goal_info, _level.Data.Waves.Count)}\n"
            + LocalizationService.Get(defense_limit_info, _level.Data.MaxEnemyCount), GoalSize, SecondsForGoal);
    }

    private void Show(Func<string> write, float size, float seconds)
    {
        (_write, _text.Text, _text.Style) = (write, write(), _text.Style with { Size = size });
        _text.Transform.LocalScale = new(StartTextScale);
        this.KillTweens();
        this.Sequence()
            .Append(_band.FadeTo(1, FadeInDuration))
            .Join(_text.Transform.ScaleTo(1, FadeInDuration).Ease(Ease.OutBack))
            .Wait(seconds)
            .Append(_band.FadeTo(0, FadeOutDuration));
    }
}
