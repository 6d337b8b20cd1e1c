using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The smith strikes twice, then it is done. What is forged has changed already.</summary>
public sealed class RuneMergeAnimationPopup : IPopup, IOnDemand
{
    private const int Strikes = 2;
    private const float StrikeSeconds = 0.7f;
    private const float DotSeconds = 0.4f;
    private const float AnvilDip = 8;
    private const float SecondsOfWhite = 0.3f;

    private Animator _smith;
    private SceneObject _anvil;
    private Image _light;
    private Patch _white;
    private Particles _sparks;
    private Label _text;
    private HapticManager _hapticManager;
    private Action _onComplete;

    protected override Action WayBack => () => { };

    protected override float FadeDurationHide => 0.4f;

    public static SceneObject Template() => Ui.Overlay<RuneMergeAnimationPopup>(popup =>
    [
        Ui.Area(
            Ui.Rays(2600, Color.Parse("#FFE9A360")).CentreAt(700, 880),
            popup._anvil = Ui.Image("ui/anvil").Size(620, 270).CentreAt(710, 1140),
            (popup._light = Ui.Image("ui/rune-glow")).Size(620).CentreAt(700, 880),
            (popup._sparks = Ui.Effect("hammer-hit")).CentreAt(700, 1010),
            Ui.Figure("smith", 540).Also(popup._smith = new Animator { IsUnscaled = true }).CentreAt(296, 1300),
            (popup._text = Ui.Label("", new TextStyle { Size = 76, Align = TextAlign.Start })).Width(460).CentreAt(546, 1500),
            (popup._white = Ui.Patch(Color.White)).Fill()).Also(new Veil { Color = Color.Parse("#2A1230D8") }),
    ]);

    public void Construct(HapticManager hapticManager) => _hapticManager = hapticManager;

    /// <param name="onComplete">Shows the result, which comes out of the white.</param>
    public void Play(Action onComplete)
    {
        _onComplete = onComplete;
        Show();
    }

    protected override void OnInit() => _smith.HitReached += Strike;

    protected override void OnBeforeShow()
    {
        _light.Alpha = 0.3f;
        _white.Color = Color.White.WithAlpha(0);
        var word = LocalizationService.Get(merging);
        var dots = this.Sequence();
        for (var i = 1; i <= 3; i++)
        {
            var text = word + new string('.', i);
            dots.Append(() => _text.Text = text).Wait(DotSeconds);
        }

        dots.Loops(-1).Unscaled().WhileActive();

        var strikes = this.Sequence();
        for (var i = 0; i < Strikes; i++)
            strikes.Append(() => _smith.Play("attack")).Wait(StrikeSeconds);
        strikes.Insert(Strikes * StrikeSeconds - 0.15f, this.Animate(0, 1, 0.15f, alpha => _white.Color = Color.White.WithAlpha(alpha)));
        strikes.Unscaled().Then(() =>
        {
            _onComplete();
            this.After(SecondsOfWhite, Hide).Unscaled();
        });
    }

    private void Strike()
    {
        _sparks.Play();
        AudioManager.Instance.PlaySound(AudioType.Hammer);
        _hapticManager.Vibrate(HapticType.Medium);
        _anvil.Transform.KillTweens(complete: true);
        _anvil.Transform.PunchPosition(new(0, -AnvilDip), 0.25f, vibrato: 4).Unscaled();
        _light.Alpha = 1;
        _light.FadeTo(0.45f, 0.4f).Unscaled();
    }
}
