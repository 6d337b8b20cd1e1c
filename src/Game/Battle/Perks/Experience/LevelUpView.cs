using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Celebrates a new run level with a ribbon, and pauses the battle. A callback decides what follows.</summary>
public sealed class LevelUpView : IPopup
{
    private const float UnrollSeconds = 0.3f;
    private const float StarSeconds = 0.35f;
    private const float ReadSeconds = 0.7f;
    private const float CoverSeconds = 0.25f;

    private SceneObject _ribbon;
    private SceneObject _star;
    private Particles _stars;
    private SignalBus _signalBus;
    private Action _onComplete;
    private bool _isFollowed;

    protected override AudioType ShowSound => AudioType.LevelUpOpen;

    public static SceneObject Template() => Ui.Overlay<LevelUpView>(view =>
    [
        Ui.LevelUpBackdrop(rayAlpha: 0.5f),
        view._stars = Ui.Effect("rising-stars").CentreAt(540, 960),
        view._star = Ui.Image("icons/experience").Size(400).CentreAt(540, 640),
        view._ribbon = Ui.Ribbon(Ui.Row(0, Ui.Label(level_up, 110).SetOptions(CaseStyle.UpperCase)
            .Also(new TextBreathPunchColorLoop { BreathsBeforeAccent = 0 })), "blue", 980, 1.5f).CentreAt(540, 868),
    ]);

    public void Construct(SignalBus signalBus)
    {
        _signalBus = signalBus;
        signalBus.Subscribe<ShowLevelUpSignal>(OnShowLevelUp);
        signalBus.Subscribe<StageEndedSignal>(_ => _onComplete = null);
    }

    protected override void OnBeforeShow()
    {
        _signalBus.Fire(new GameplayPauseSignal(true));
        _stars.Play();
        _ribbon.Transform.LocalScale = new(0.1f, 1);
        _star.Transform.LocalScale = Vector2.Zero;
        this.Sequence()
            .Append(_ribbon.Transform.ScaleTo(1, UnrollSeconds).Ease(Ease.OutBack))
            .Insert(UnrollSeconds / 2, _star.Transform.ScaleTo(1, StarSeconds).Ease(Ease.OutBack))
            .Wait(ReadSeconds)
            .Then(GoOn).HurriesWithPress(from: UnrollSeconds + StarSeconds).Unscaled();
    }

    protected override void OnHide()
    {
        _stars.Clear();
        if (!_isFollowed)
            _signalBus.Fire(new GameplayPauseSignal(false)); // the battle has ended meanwhile
    }

    // What follows covers the view before it goes: else the bright field would flash between them.
    private void GoOn()
    {
        _isFollowed = _onComplete != null;
        Invoker.InvokeOnceSafe(ref _onComplete);
        this.After(_isFollowed ? CoverSeconds : 0, Hide).Unscaled();
    }

    private void OnShowLevelUp(ShowLevelUpSignal signal)
    {
        _onComplete = signal.onComplete;
        Show();
    }
}

partial class Ui
{
    /// <summary>Blue rays in the dark, behind a run level and what it brings.</summary>
    public static SceneObject LevelUpBackdrop(float rayAlpha) => Area().Also(new Veil { Color = Color.Parse("#33202CE0") })
        .With(Rays(2300, Color.Parse("#58AEEB").WithAlpha(rayAlpha)).CentreAt(540, 860));
}
