namespace TobTutorial;

/// <summary>A pointing hand that shows what to do. It follows its targets when the camera moves or the window changes.</summary>
public sealed class TutorialHand : Component
{
    private const float Size = 2;
    private const float TapSeconds = 1.3f;
    private const float SweepSeconds = 3; // there and back

    // How it drags, in seconds
    private const float Press = 0.5f;
    private const float Way = 1.4f;
    private const float Rest = 0.5f;

    // The hand is below and to the right of its fingertip. Beyond these limits it would leave the screen, so it turns.
    private const float LowestPlace = 270;
    private const float RightmostPlace = 900;

    private const float BesideFigures = 24;

    private static readonly Vector2 FingerTip = new(30, 16); // from the upper left corner of the picture

    private Image _hand;
    private SceneObject _arm; // turns the hand around its fingertip
    private Image _ring;
    private Func<Vector2> _from;
    private Func<Vector2> _to;
    private Func<Vector2> _last; // of those that it passes over
    private double _start;
    private bool _comesFromAbove;

    /// <summary>Where the player should press.</summary>
    public Vector2 From => _from();

    /// <summary>Where to drag from there, or null for a tap.</summary>
    public Vector2? To => _to?.Invoke();

    public bool IsShown => Object.ActiveInTree;

    internal static TutorialHand Template()
    {
        var hand = new TutorialHand
        {
            _ring = Ui.Image("icons/tutorial/tap").Size(150).CentreAt(0, 0),
            _hand = Ui.Image("icons/tutorial/hand").Size(110 * Size, 124 * Size).At(left: -FingerTip.X * Size, top: -FingerTip.Y * Size),
        };
        hand._arm = Ui.Area(hand._hand).Size(0).CentreAt(0, 0);
        Ui.Area(hand._ring, hand._arm).Size(0).CentreAt(0, 0).Also(hand);
        return hand.Hidden();
    }

    /// <summary>Taps on something on the screen or in the world.</summary>
    public void TapOn(IPart target, float aside = 0.33f) => Show(() => PointOn(target, aside), null);

    /// <summary>Taps on something in the world whose price hangs below it.</summary>
    public void TapFromAbove(IPart target) => Show(() => target.ScreenBox.Centre + new Vector2(0, BesideFigures), null, comesFromAbove: true);

    /// <summary>Drags something onto something else.</summary>
    public void Drag(IPart from, IPart to) => Show(() => PointOn(from, 0), () => PointOn(to, 0));

    /// <summary>Passes over several things, of which the player may take any.</summary>
    public void Sweep(IPart first, IPart last)
    {
        TapOn(first, aside: 0);
        if (last != first)
            _last = () => PointOn(last, 0);
    }

    public void Hide() => Object.Active = false;

    protected override void OnEnabled() => Move();

    protected override void OnUpdate() => Move();

    // Doesn't cover the face of a button or card, or the figure on the board.
    private static Vector2 PointOn(IPart target, float aside)
    {
        var box = target.ScreenBox;
        if (target.Object.Transform is not UiRect)
            return box.Centre - new Vector2(0, BesideFigures); // there are others close by

        var comesFromAbove = box.Centre.Y < LowestPlace;
        return box.Centre + new Vector2(aside * box.Width, (comesFromAbove ? 0.3f : -0.15f) * box.Height);
    }

    private void Show(Func<Vector2> from, Func<Vector2> to, bool comesFromAbove = false)
    {
        (_from, _to, _last, _start, _comesFromAbove) = (from, to, null, Loop.Time.UnscaledSeconds, comesFromAbove);
        Object.Active = true;
        Move();
    }

    private void Move()
    {
        // A player who is already dragging needs no help.
        if (_to != null && Loop.Input.IsHeld)
            _start = Loop.Time.UnscaledSeconds;

        var seconds = (float)(Loop.Time.UnscaledSeconds - _start);
        var from = _from();
        if (_last != null)
            Place(Vector2.Lerp(from, _last(), 0.5f - 0.5f * MathF.Cos(seconds / SweepSeconds * MathF.Tau)), press: 0, alpha: 1);
        else if (_to == null)
            Place(from, press: 0.5f - 0.5f * MathF.Cos(seconds / TapSeconds * MathF.Tau), alpha: 1);
        else
        {
            seconds %= Press + Way + Rest;
            var press = Math.Clamp(MathF.Min(seconds, Press + Way + Rest - seconds) / (Press / 2), 0, 1);
            var way = Ease.InOutSine.At(Math.Clamp((seconds - Press) / Way, 0, 1));
            Place(Vector2.Lerp(from, _to(), way), press, alpha: press);
        }

        _arm.Transform.LocalRotation = (_comesFromAbove || from.Y < LowestPlace, from.X > RightmostPlace) switch
        {
            (true, true) => 180,
            (true, false) => 100,
            (false, true) => -60,
            _ => 0,
        };
    }

    private void Place(Vector2 point, float press, float alpha)
    {
        Object.Transform.Point = point;
        _hand.Alpha = alpha;
        _arm.Transform.LocalScale = new(1.12f - 0.12f * press);
        _ring.Alpha = press * alpha;
        _ring.Transform.LocalScale = new(0.5f + 0.5f * press);
    }
}
