namespace Sproutmere;

/// <summary>
/// A bubble that explains what the player has just touched on the board, and points at it. It closes by itself, with the next press
/// anywhere, or when another one opens: it may lie over what the player wants to use next.
/// </summary>
public abstract class IInfoPopup : Component
{
    private const float DurationHold = 3; // at least
    private const float SecondsPerLetter = 0.1f; // for slow readers
    private const float SecondsToRead = 1.5f; // for quick ones
    private const float DurationShow = 0.4f;
    private const float DurationHide = 0.4f;
    private const float DurationMakeWay = 0.1f; // for what fills the screen: until then it lies over that

    private Bubble _bubble;
    private Image _picture;
    private Label _text;
    private Tween _tweenHold;
    private double _shown;
    private bool _isShowing;
    private bool _isPaused;
    private bool _isTaught;

    protected SignalBus SignalBus { get; private set; }

    /// <summary>The place of the picture, where a figure can stand instead.</summary>
    protected SceneObject Picture => _picture.Object;

    /// <summary>Whether something more important fills the screen. Nothing is shown then.</summary>
    protected bool IsSilent => _isPaused || _isTaught;

    /// <summary>Whether there was time to read it.</summary>
    protected bool WasRead => Loop.Time.UnscaledSeconds > _shown + SecondsToRead;

    /// <summary>Whether something more important has come before that. Whoever closes it himself has seen enough.</summary>
    protected bool WasCovered => IsSilent && !WasRead;

    public void Construct(SignalBus signalBus)
    {
        SignalBus = signalBus;
        signalBus.Subscribe<IHideInfoSignal>(_ => Hide());
        signalBus.Subscribe<WaveStateSignal>(_ => Hide()); // nothing should cover the fight
        signalBus.Subscribe<TutorialBubbleSignal>(signal => Silence(ref _isTaught, signal.shown)); // nor what a lesson shows

        // A new level and its perks fill the screen.
        signalBus.Subscribe<GameplayPauseSignal>(signal => Silence(ref _isPaused, signal.IsPaused));
    }

    public void Hide()
    {
        if (_isShowing)
            Hide(DurationHide);
    }

    protected override void OnUpdate()
    {
        // Whoever presses the bubble itself pays for nothing that it hides.
        Loop.Pointer.IsAnswered |= _isShowing && Loop.Input.IsPressed && _bubble.Rect.Contains(Loop.Pointer.Position);
        if (Loop.Input.IsPressed || Loop.Input.IsKeyPressed(Key.Escape)) // which opens the settings below it
            Hide();
    }

    protected static SceneObject Template<T>(float width = 860, float pictureSize = 150) where T : IInfoPopup, new()
    {
        var popup = new T { _picture = Ui.Image("board/blocker-standard").Size(pictureSize), _text = Ui.Words("", 36) };
        popup._bubble = Ui.Bubble(width, Ui.TextRow(24, popup._picture, popup._text.Grow()));
        return Ui.Canvas(CanvasOrder.Popups + 1, popup._bubble.Also(popup).Also(new Group { BlocksPointer = false }).Hidden());
    }

    protected void Show(Picture picture, LocalizationKey text) => Show(picture, LocalizationService.Get(text));

    protected void Show(Picture picture, string text)
    {
        if (IsSilent)
            return;

        SignalBus.Fire<IHideInfoSignal>(new HideInfoSignal());
        _picture.Picture = picture;
        _text.Text = text;
        _isShowing = true;
        _shown = Loop.Time.UnscaledSeconds;
        Object.Active = true;
        PointAt(Loop.Input.Pointer);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, DurationShow).Ease(Ease.OutBack);
        _tweenHold?.Kill();
        _tweenHold = this.After(SecondsOpen(text), Hide).Unscaled(); // even while the game is paused
    }

    protected void PointAt(Vector2 screenPoint) => _bubble.PointAt(screenPoint);

    /// <summary>Stays above something that the camera moves: on the way it would change sides.</summary>
    /// <param name="head">Units above the place of the thing.</param>
    protected void PointFromAbove(SceneObject thing, float head)
    {
        if (thing.Exists())
            _bubble.PointAt(thing.ScreenPoint + new Vector2(0, head), isAbove: true);
    }

    // A Chinese, Japanese or Korean letter says as much as three others.
    private static float SecondsOpen(string text) =>
        Math.Max(DurationHold, SecondsPerLetter * text.Sum(letter => letter < 0x2E80 ? 1 : 3));

    private void Hide(float seconds)
    {
        _isShowing = false;
        _tweenHold?.Kill();
        Transform.KillTweens();
        Transform.ScaleTo(0, seconds).Ease(Ease.InBack).Unscaled().Then(() => Object.Active = false);
    }

    private void Silence(ref bool reason, bool state)
    {
        reason = state;
        if (state && IsActive) // perhaps it is closing already, but slowly
            Hide(DurationMakeWay);
    }
}
