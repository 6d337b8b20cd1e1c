using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>The large button that launches balls: green, red for a moment after the last ball of a volley, grey until the next.</summary>
public sealed class PushButtonUI : Component, ISceneService
{
    private const float PressDuration = 0.08f;
    private const float ReleaseDuration = 0.1f;
    private const float PressedDrop = 39;

    private static readonly Vector2 PressedScale = new(1.02f, 0.89f);

    private readonly Image _picture = Ui.Image("pinball/launch-ready");
    private readonly BaseButton _button = new() { Animated = false };
    private SignalBus _signalBus;
    private Vector2 _place;
    private bool _isCooldownSequenceActive;

    /// <summary>For lessons.</summary>
    public BaseButton Button => _button;

    public static PushButtonUI Template() => Ui.View<PushButtonUI>(view => Ui.Area(
        view._picture.With(Ui.Label(launch, 80).Width(284).CentreAt(193, 132))).Also(view._button).Size(386, 303)); // which stays in its place

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnCreated()
    {
        _place = _picture.Rect.AnchoredPosition;
        _signalBus.Subscribe<LauncherStateChangedSignal>(signal => OnStateChanged(signal.StateType));
        _button.Pressed += () =>
        {
            if (_button.IsInteractable)
                Move(isDown: true);
        };
        _button.Released += () => Move(isDown: false);
        _button.Exited += () => Move(isDown: false);
    }

    private void OnStateChanged(LauncherStateType state)
    {
        _button.Interactable = state is LauncherStateType.Ready or LauncherStateType.OutOfBallsGray;
        if (state == LauncherStateType.CooldownRed)
            CoolDown();
        else if (state == LauncherStateType.Ready)
            Show("ready");
        else if (!_isCooldownSequenceActive)
            Show("disabled");
    }

    private void CoolDown()
    {
        Show("cooldown");
        _isCooldownSequenceActive = true;
        this.Sequence().Append(MoveTo(false)).Append(MoveTo(true)).Append(MoveTo(false)).Wait(0.15f).Then(() => Show("disabled"));
    }

    private void Show(string look)
    {
        this.KillTweens();
        _isCooldownSequenceActive = false;
        _picture.Picture = Art.Get($"pinball/launch-{look}");
        if (!_button.IsDown)
            Move(isDown: false);
    }

    private void Move(bool isDown)
    {
        if (!_isCooldownSequenceActive)
            MoveTo(isDown);
    }

    private Tween MoveTo(bool isDown)
    {
        var seconds = isDown ? PressDuration : ReleaseDuration;
        return this.Animate(_picture.Transform.LocalScale, isDown ? PressedScale : Vector2.One, seconds, scale =>
        {
            _picture.Transform.LocalScale = scale;
            _picture.Rect.AnchoredPosition = _place - new Vector2(0, PressedDrop * (1 - scale.Y) / (1 - PressedScale.Y));
        });
    }
}
