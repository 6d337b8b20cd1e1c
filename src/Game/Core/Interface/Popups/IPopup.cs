namespace TobHelper;

/// <summary>
/// A window that opens in front of everything, even while the game is paused. Fade, sound, Escape and closing are done here;
/// a popup adds its content and its answers. The hooks stand in the order in which they run.
/// </summary>
public abstract class IPopup : Component
{
    private const float SmallestScale = 0.7f;
    private const float SecondsToCatchTaps = 0.35f;
    private const float Overshoot = 3.1f; // from the smallest scale, passes the full size by 8 %
    private const float TrayHeight = 420;

    private Group _canvasGroup;
    private Tween _canvasTween;
    private Action _onHide;
    private TimeManager _timeManager;
    private SignalBus _signalBus;
    private bool _isInit;
    private bool _holdsGame;

    /// <summary>True until it has faded away completely.</summary>
    public bool Shown { get; private set; }

    /// <summary>The part that grows while the popup appears. Without it, the popup only fades.</summary>
    public UiRect Window { get; set; }

    /// <summary>Whether it fades away, and answers no more.</summary>
    protected bool IsLeaving => Shown && !_canvasGroup.Interactable;

    /// <summary>The part that slides in from below the screen. Without it, the popup only fades.</summary>
    protected SceneObject Tray { get; set; }

    /// <summary>Leads out of the popup. Without it, the player has to answer.</summary>
    public BaseButton CloseButton { get; set; }

    /// <summary>The dark around the window, if a tap there does the same as the close button.</summary>
    internal PointerArea Beside { get; set; }

    /// <summary>
    /// What the popup spends or pays, such as <see cref="CurrencyType.Gem"/>: its counters stay bright. Null if those stay that were bright.
    /// </summary>
    protected internal virtual IReadOnlyList<Enum> Spotlights => [];

    /// <summary>What reports call the popup. Null if they don't tell of it.</summary>
    protected virtual string ScreenName => null;

    /// <summary>Whether the game waits until the popup is gone.</summary>
    protected virtual bool PausesGame => false;

    /// <summary>Whether it covers the whole screen and nothing shines through.</summary>
    protected virtual bool FillsScreen => false;

    /// <summary>
    /// Whether it is a part of its scene, such as the tray of a battle, and no window above it: Escape leads out of the scene, and
    /// lessons about the scene go on beside it.
    /// </summary>
    protected internal virtual bool IsPartOfScene => false;

    /// <summary>
    /// Whether a tap anywhere closes it. Many tap once more than they need to: it catches that, or they would buy what lies beneath.
    /// </summary>
    protected virtual bool ClosesAnywhere => Beside != null && Loop.Pointer.Over == Beside;

    /// <summary>Answers only when the popup can be read, or a double click on what opens it would press it. May be null.</summary>
    protected virtual PointerArea CautiousButton => Beside;

    /// <summary>What Escape does while the popup stands in front.</summary>
    protected virtual Action WayBack => CloseButton == null ? null : CloseButton.Click;

    /// <summary>Seconds. With 0 it is done by the next frame.</summary>
    protected virtual float FadeDurationShow => 0.25f;

    protected virtual float FadeDurationHide => 0.15f;

    protected virtual AudioType ShowSound => AudioType.MenuElementAppearance;

    public void ConstructPopup(TimeManager timeManager, SignalBus signalBus) => (_timeManager, _signalBus) = (timeManager, signalBus);

    /// <param name="onHide">Runs after this and every later hide, until another one takes its place.</param>
    public void Show(Action onHide)
    {
        _onHide = onHide;
        Show();
    }

    public void Show()
    {
        Initialise();
        Shown = true;
        Object.Active = true;
        HoldGame(PausesGame);
        OnBeforeShow();
        CautiousButton?.Interactable = false;

        PopupManager.Instance.AddOpenPopup(this);
        Loop.Back.Enter(this, WayBack);
        _canvasGroup.Interactable = _canvasGroup.BlocksPointer = true;
        if (_canvasGroup.Alpha == 0)
        {
            Window?.LocalScale = new(SmallestScale);
            SlideInTray();
            AudioManager.Instance.PlaySound(ShowSound);
        }

        Window?.KillTweens();
        Window?.ScaleTo(1, FadeDurationShow).Ease(Ease.OutBack, Overshoot).Unscaled();
        FadeTo(1, FadeDurationShow, FinishShow).Ease(Ease.OutQuart); // opaque long before it stops growing
    }

    public void Hide()
    {
        Initialise();
        if (IsLeaving)
            return; // whoever asks in each frame must not hold it up

        PopupManager.Instance.RemoveOpenPopup(this);
        Loop.Back.Leave(this);
        (_canvasGroup.Interactable, _canvasGroup.BlocksPointer) = (false, ClosesAnywhere);
        Window?.KillTweens();
        Window?.ScaleTo(SmallestScale, FadeDurationHide).Ease(Ease.InQuad).Unscaled();
        if (ClosesAnywhere)
            FadeTo(0, SecondsToCatchTaps, FinishHide).Ease(Ease.OutQuart);
        else
            FadeTo(0, FadeDurationHide, FinishHide);
    }

    /// <summary>Once, before the popup is used for the first time.</summary>
    protected virtual void OnInit() { }

    /// <summary>Time to fill the popup: it is active, but still invisible.</summary>
    protected virtual void OnBeforeShow() { }

    /// <summary>The popup is fully visible.</summary>
    protected virtual void OnShow() { }

    /// <summary>The popup is gone.</summary>
    protected virtual void OnHide() { }

    protected override void OnCreated() => Initialise();

    private void Initialise()
    {
        if (_isInit)
            return;

        _canvasGroup = Object.Get<Group>();
        Object.Get<Canvas>().IsFilled = FillsScreen;
        CloseButton?.Clicked += Hide;
        Beside?.Clicked += CloseFromBeside;
        OnInit();
        _isInit = true;
    }

    private void CloseFromBeside()
    {
        if (Loop.Pointer.IsAnswered)
            return; // a slow double click

        AudioManager.Instance.PlaySound(CloseButton.ClickSound);
        CloseButton.Click();
    }

    // Showing a popup that is disappearing, or hiding one that is appearing, cancels the previous fade.
    private ValueTween FadeTo(float alpha, float seconds, Action then)
    {
        _canvasTween?.Kill();
        var fade = _canvasGroup.FadeTo(alpha, seconds).Unscaled().Then(then);
        _canvasTween = fade;
        return fade;
    }

    private void SlideInTray()
    {
        if (Tray?.Transform is not UiRect tray)
            return;

        tray.AnchoredPosition = new(0, -TrayHeight);
        tray.MoveAnchoredYTo(0, FadeDurationShow).Ease(Ease.OutQuad).Unscaled();
    }

    private void FinishShow()
    {
        if (IsPartOfScene)
            Loop.Back.Leave(this);
        if (ScreenName != null)
            _signalBus.Fire(new ScreenOpenedSignal(ScreenName));
        CautiousButton?.Interactable = true;
        OnShow();
    }

    private void FinishHide()
    {
        Object.Active = false;
        Shown = false;
        PopupManager.Instance.RemoveVisiblePopup(this);
        HoldGame(false);
        if (ScreenName != null)
            _signalBus.Fire(new ScreenClosedSignal(ScreenName));
        _onHide?.Invoke();
        OnHide();
    }

    // A popup that is shown again before it is gone still counts as one pause.
    private void HoldGame(bool hold)
    {
        if (_holdsGame == hold)
            return;

        _holdsGame = hold;
        if (hold)
            _timeManager.PauseGame();
        else
            _timeManager.UnPauseGame();
    }
}
