namespace Sproutmere;

/// <summary>
/// A bubble that explains something on the board. It closes by itself, with the next press anywhere, or when another one opens: it may
/// lie over what the player wants to use next.
/// </summary>
public abstract class IInfoPopup : Component
{
    // From the top of the screen, beside the player's farm
    private const float Height = 1330;
    private const float HeightBetweenFarms = 830;

    private const float DURATION_HOLD = 3; // seconds, even while the game is paused
    private const float DURATION_SHOW = 0.4f;
    private const float DURATION_HIDE = 0.4f;

    private Image _picture;
    private Label _text;
    private Tween _tweenHold;
    private bool _isShowing;
    private bool _isPaused;

    protected SignalBus SignalBus { get; private set; }

    /// <summary>False for news that the player hasn't asked for, and would miss.</summary>
    protected virtual bool LeavesWithPress => true;

    public void Construct(SignalBus signalBus, BattleRules rules)
    {
        SignalBus = signalBus;
        Object.CentreAt(540, rules.HasOpponent ? HeightBetweenFarms : Height);
        signalBus.Subscribe<IHideInfoSignal>(_ => Hide());
        signalBus.Subscribe<WaveStateSignal>(_ => Hide()); // nothing should cover the fight
        signalBus.Subscribe<GameplayPauseSignal>(OnGameplayPaused);
    }

    public void Hide()
    {
        if (!_isShowing)
            return;

        _isShowing = false;
        _tweenHold.Kill();
        Transform.KillTweens();
        Transform.ScaleTo(0, DURATION_HIDE).Ease(Ease.InBack).Then(() => Object.Active = false);
    }

    protected override void OnUpdate()
    {
        if (LeavesWithPress && Loop.Input.IsPressed)
            Hide();
    }

    protected static SceneObject Template<T>() where T : IInfoPopup, new()
    {
        var popup = new T { _picture = Ui.Image("board/blocker-standard").Size(150), _text = Ui.Words("", 36) };
        var bubble = Ui.TextRow(24, popup._picture, popup._text.Width(600)).On("icons/ui/bubble", new(44, 32, 44, 46));
        return Ui.Canvas(CanvasOrder.Popups + 1, bubble.Also(popup).Hidden());
    }

    protected void Show(Picture picture, LocalizationKey text) => Show(picture, LocalizationService.Get(text));

    protected void Show(Picture picture, string text)
    {
        if (_isPaused)
            return;

        SignalBus.Fire<IHideInfoSignal>(new HideInfoSignal());
        _picture.Picture = picture;
        _text.Text = text;
        _isShowing = true;
        Object.Active = true;
        Transform.KillTweens();
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, DURATION_SHOW).Ease(Ease.OutBack);
        _tweenHold?.Kill();
        _tweenHold = this.After(DURATION_HOLD, Hide).Unscaled();
    }

    // A new level and its perks fill the screen, even if the player still holds a plant.
    private void OnGameplayPaused(GameplayPauseSignal signal)
    {
        _isPaused = signal.IsPaused;
        if (_isPaused)
            Hide();
    }
}
