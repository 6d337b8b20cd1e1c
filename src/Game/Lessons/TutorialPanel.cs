using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>
/// Everything that a lesson shows: the guide with its bubble, the pointing hand, a dark sheet with a hole, and pages about new
/// things. It is hidden while a popup is open that does not belong to the lesson.
/// </summary>
public sealed class TutorialPanel : Component, ISceneService
{
    private const float GuideHeight = 270;
    private const float BubbleHeight = 250;
    private const float RoomForGuide = 120; // whose feet stand lower than the bubble
    private const float HopSeconds = 0.3f;
    private const float HoleCorner = 34;
    private const float Darkness = 0.67f;
    private const float DarknessInPopups = 0.45f; // where the surroundings are dark already
    private const float DuskSeconds = 0.25f;
    private const float LongestDarkness = 0.6f; // seconds between two steps; in a longer pause the player should see something

    private readonly Rig _guide = Ui.Figure("carrot", GuideHeight).Also(new Animator { IsUnscaled = true });
    private readonly Label _text = Ui.Words("", 40);
    private readonly Veil _veil = new();
    private SceneObject _content;
    private SceneObject _bubble;
    private SceneObject _tapHint;
    private SceneObject _hold;
    private TutorialPage _page;
    private SignalBus _signalBus;
    private IPopup _place; // the popup to which the current step belongs, or null
    private IPopup _lastPlace; // that of the step before
    private float _bubbleMiddle;
    private bool _isMaskOld; // its step is over
    private bool _isSpeaking;
    private bool _speaksOn; // the next step follows at once, and no window has come or gone
    private bool _wasInFront;

    public TutorialHand Hand { get; private set; }

    /// <summary>A lesson is going on. Others wait until it is over.</summary>
    public bool IsTaken
    {
        get;
        internal set
        {
            field = value;
            if (value)
                return;

            _place = null; // the next lesson may wait until that popup is closed, and must not hold it
            DropOldMask();
        }
    }

    /// <summary>Whether any touch continues the lesson.</summary>
    public bool WaitsForTap => _content.Active && (_isSpeaking && _tapHint.Active || _page.WaitsForTap);

    /// <summary>What the guide says, or null.</summary>
    public string BubbleText => _isSpeaking && _bubble.ActiveInTree ? _text.Text : null;

    /// <summary>Where the hint to tap is.</summary>
    public Vector2 TapPoint => (_page.WaitsForTap ? _page.Object : _tapHint).ScreenPoint;

    /// <summary>Whether all touches are blocked for a moment, and Escape with them.</summary>
    public bool IsHeld { get => _hold.ActiveInTree; internal set => _hold.Active = value; }

    /// <summary>The lesson is about the scene itself: windows that open above it interrupt it.</summary>
    internal bool StaysInScene { get; set; }

    internal bool IsInterrupted => StaysInScene && PopupManager.Instance.Front is { IsPartOfScene: false };

    /// <summary>Whether the player has just touched the screen while the lesson was visible.</summary>
    internal bool IsTapped => _content.Active && Loop.Input.IsPressed;

    private bool IsInFront => PopupManager.Instance.Front == _place;

    public static SceneObject Template()
    {
        var panel = new TutorialPanel();
        panel._guide.Show("weapon", false);
        panel._guide.Swap("eyes", "face/eyes-calm");
        return Ui.Canvas(CanvasOrder.Tutorial, panel._content = Ui.Area(
            Ui.Area().Also(panel._veil).Hidden(),
            panel._bubble = Ui.Area(
                panel._guide.CentreAt(128, 230),
                Ui.Image("icons/ui/bubble-tail").Turn(-90).CentreAt(243, 100),
                Ui.Column(-24,
                    panel._text.Width(790).On("icons/ui/bubble", new(50, 36, 50, 50)),
                    panel._tapHint = Ui.Pill(Ui.Label(tap_to_continue), 56)).At(left: 258, top: 28)).Size(Screen.Width, BubbleHeight).Hidden(),
            panel.Hand = TutorialHand.Template(),
            panel._page = TutorialPage.Template().Also(new ClosedWayBack()),
            panel._hold = Ui.Area().Solid().Also(new ClosedWayBack()).Hidden())).Also(panel);
    }

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    /// <param name="height">Where its middle is, as a share of the screen from below.</param>
    /// <param name="hasTapHint">Tells the player to tap anywhere.</param>
    /// <param name="value">What {0} in the text is.</param>
    public void ShowBubble(LocalizationKey text, float height, bool hasTapHint = false, object value = null)
    {
        _text.Text = LocalizationService.Get(text, value);
        _tapHint.Active = hasTapHint;
        PlaceBubble(Screen.Height * height);
        _bubble.Active = _isSpeaking = true;
        _bubble.Transform.LocalScale = new(0.8f);
        _bubble.Transform.ScaleTo(1, HopSeconds).Ease(Ease.OutBack).Unscaled();
        AudioManager.Instance.PlaySound(AudioType.MenuElementAppearance);
        _signalBus.Fire(new TutorialBubbleSignal(true));
    }

    /// <summary>Tells the player to tap anywhere, once the bubble has been read. The tap does nothing else.</summary>
    public void ShowTapHint() => _tapHint.Active = IsHeld = true;

    public void ClearCurrentBubble()
    {
        if (!_isSpeaking)
            return;

        _isSpeaking = false;
        _signalBus.Fire(new TutorialBubbleSignal(false));
    }

    /// <summary>Darkens everything except some things, and allows only those to be pressed.</summary>
    public void SetMask(params IReadOnlyList<SceneObject> targets)
    {
        MoveTo(targets[0].FindAbove<IPopup>());
        _isMaskOld = false;
        _veil.Openings.Clear();
        _veil.Openings.AddRange(targets.Select(target => new Opening(target) { Corner = HoleCorner }));
        _veil.Object.Active = true;
        ClearViewOf(targets[0].ScreenBox);
    }

    /// <summary>Brightens something else, which can't be pressed.</summary>
    public void Illuminate(SceneObject thing) => _veil.Openings.Add(new(thing) { Corner = HoleCorner, IsWindow = true });

    /// <summary>Explains something new on a page of its own.</summary>
    /// <param name="onTap">Runs when the player leaves the page.</param>
    public void ShowFullScreenTutorial(TutorialPageContent content, Action onTap = null) => _page.Show(content, onTap);

    /// <summary>Blocks the screen until a lesson begins, and lets it grow dark, so that nobody presses a button in vain.</summary>
    internal void Announce()
    {
        if (IsHeld)
            return; // it begins again after news has hidden it

        IsHeld = _isMaskOld = _veil.Object.Active = true;
        _veil.Openings.Clear();
        _veil.KillTweens();
        _veil.Animate(0, Darkness, DuskSeconds, alpha => _veil.Color = _veil.Color.WithAlpha(alpha)).Unscaled();
    }

    /// <summary>Blocks the screen before a step. The step then belongs to the popup that is in front now.</summary>
    /// <param name="seconds">Counted even while the game is paused.</param>
    /// <param name="onFrame">Runs each frame.</param>
    internal async Task Hold(float seconds, Action onFrame = null)
    {
        MoveTo(PopupManager.Instance.Front);
        IsHeld = true;
        _speaksOn = seconds == 0 && _place == _lastPlace;
        if (seconds > LongestDarkness)
            DropOldMask();
        for (var end = Loop.Time.UnscaledSeconds + seconds; Loop.Time.UnscaledSeconds < end;)
        {
            await this.NextFrame();
            onFrame?.Invoke();
        }

        await this.NextFrame();
        IsHeld = _speaksOn = false;
    }

    /// <summary>Removes everything that a step has shown. The screen stays dark until the next step, or it would flicker.</summary>
    internal void Clear()
    {
        IsHeld = false;
        Hand.Hide();
        ClearCurrentBubble();
        (_lastPlace, _place) = (_place, null);
        _veil.Openings.Clear();
        _isMaskOld = true;
    }

    /// <summary>Ends the darkness, unless the current step has darkened the screen again.</summary>
    internal void DropOldMask()
    {
        if (_isMaskOld)
            _veil.Object.Active = false;
    }

    /// <summary>What the guide speaks of may lie where the bubble would be.</summary>
    private void ClearViewOf(Box target)
    {
        var distance = (target.Height + BubbleHeight) / 2 + RoomForGuide;
        var (above, below) = (target.Centre.Y + distance, target.Centre.Y - distance);
        if (!_isSpeaking || MathF.Abs(_bubbleMiddle - target.Centre.Y) >= (target.Height + BubbleHeight) / 2)
            return;

        if (above < Screen.Height - BubbleHeight / 2)
            PlaceBubble(above);
        else if (below > BubbleHeight / 2)
            PlaceBubble(below);
    }

    private void PlaceBubble(float middle)
    {
        _bubbleMiddle = middle;
        _bubble.At(left: 0, top: Screen.Height - middle - BubbleHeight / 2);
    }

    private void MoveTo(IPopup place)
    {
        _place = place;
        _veil.Color = _veil.Color.WithAlpha(place == null ? Darkness : DarknessInPopups);
    }

    // The next step begins a frame after the last one has ended, and after what that one opens has come to the front. In between, the guide
    // would blink, and the popup flash up without the veil. But what he has said doesn't belong over a new window.
    protected override void OnUpdate()
    {
        _content.Active = IsInFront || _wasInFront || _page.Object.Active;
        _bubble.Active &= _isSpeaking || _speaksOn;
        _wasInFront = IsInFront;
    }

    private sealed class ClosedWayBack : Component
    {
        protected override void OnEnabled() => Loop.Back.Enter(this, null);

        protected override void OnDisabled() => Loop.Back.Leave(this);
    }
}
