namespace Sproutmere;

/// <summary>
/// Lays a dark sheet over field and boards, from which only chosen slots stand out, and can take every touch of the field for
/// someone else.
/// </summary>
public sealed class WorldMaskController : Component, ISceneService
{
    public const float SecondsOfDoubleClick = 0.4f; // many press twice to take a tool, or to put it away

    private const float Side = 60; // world units, more than any screen shows
    private const float Darkness = 0.72f;
    private const float FadeSeconds = 0.15f;
    private const float UnsteadyHand = 40; // screen units by which a touch may slip: the next plot is more than twice as far away

    private static readonly Color Dusk = Color.Parse("#2B1626");

    private readonly List<Slot> _slots = [];
    private readonly HashSet<Visual> _lifted = [];
    private Patch _sheet;
    private SceneObject _touch;
    private Action<Vector2> _onTouched;
    private Action<Vector2, bool> _onLetGo;
    private Action _onLeft;
    private double _since;
    private bool _isLeaving; // the player presses something else
    private Vector2 _touched; // on the screen

    /// <summary>Whether somebody has taken over all touches of the field, as a tool does.</summary>
    public bool IsListening => _touch.Active;

    private Vector2 FieldPoint => Loop.Display.ToWorld(Loop.Input.Pointer);

    public static SceneObject Template()
    {
        var mask = new WorldMaskController();
        var touch = new PointerArea();
        touch.Pressed += mask.Touch;
        touch.Released += mask.LetGo;
        return new SceneObject("WorldMask").With(
            InWorld(BoardLayers.Sheet, mask._sheet = new Patch()).Hidden(),
            mask._touch = InWorld(BoardLayers.Tool, touch).Hidden()).Add(mask);
    }

    /// <summary>Lets a slot stand out with everything on it. Can be called for several slots.</summary>
    public void SetMask(Slot slot)
    {
        if (_slots.Count == 0)
        {
            _sheet.Object.Active = true;
            _sheet.KillTweens();
            _sheet.Animate(0, Darkness, FadeSeconds, alpha => _sheet.Color = Dusk.WithAlpha(alpha)).Unscaled();
        }

        _slots.Add(slot);
        Lift(slot);
    }

    public void HideMask()
    {
        _sheet.Object.Active = false;
        _slots.Clear();
        foreach (var visual in _lifted)
            visual.Layer -= BoardLayers.OverSheet;
        _lifted.Clear();
    }

    /// <summary>Takes over all touches of the field.</summary>
    /// <param name="onTouched">Called with the point in the world.</param>
    /// <param name="onLetGo">Called with the point where a touch ends on the field, and whether the player has dragged there.</param>
    /// <param name="onLeft">Called when the player presses something else, or Escape.</param>
    public void Listen(Action<Vector2> onTouched, Action<Vector2, bool> onLetGo, Action onLeft)
    {
        (_onTouched, _onLetGo, _onLeft, _since, _isLeaving) = (onTouched, onLetGo, onLeft, Loop.Time.UnscaledSeconds, false);
        _touch.Active = true;
        Loop.Back.Enter(this, onLeft);
    }

    public void StopListening()
    {
        _touch.Active = false;
        Loop.Back.Leave(this);
    }

    /// <summary>Touches the field below the pointer.</summary>
    /// <returns>False if something else is in front of it there, such as a window.</returns>
    public bool TryTouch()
    {
        if (Loop.Pointer.AreaAt(Loop.Pointer.Position)?.Object != _touch)
            return false;

        _isLeaving = false; // though the drag began on a button
        Touch();
        return true;
    }

    // New things on a slot, such as a merged plant, have to be lifted above the sheet too.
    protected override void OnUpdate()
    {
        foreach (var slot in _slots)
            Lift(slot);

        if (Loop.Input.IsPressed)
            _isLeaving = Loop.Pointer.PressedAt > _since + SecondsOfDoubleClick && Loop.Pointer.Over?.Object != _touch;
        if (IsListening && _isLeaving && Loop.Input.IsReleased)
            _onLeft(); // not sooner, or the same click would also begin the fight
    }

    private void Touch()
    {
        _touched = Loop.Input.Pointer;
        _onTouched?.Invoke(FieldPoint);
    }

    private void LetGo() => _onLetGo?.Invoke(FieldPoint, Vector2.Distance(Loop.Input.Pointer, _touched) >= UnsteadyHand);

    private void Lift(Slot slot)
    {
        foreach (var visual in slot.Object.FindAll<Visual>())
        {
            if (_lifted.Add(visual))
                visual.Layer += BoardLayers.OverSheet;
        }
    }

    private static SceneObject InWorld(int layer, Visual visual) =>
        new SceneObject("Sheet", new UiRect { SizeDelta = new(Side) }).Also(new Canvas { InWorld = true, Layer = layer }).Also(visual);
}
