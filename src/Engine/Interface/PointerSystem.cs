using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Passes the pointer to the interface. What is drawn in front comes first; a press stays with the part it began on,
/// and one that began beside the interface belongs to the world.
/// </summary>
public sealed class PointerSystem(Display display, GameTime time)
{
    public const float SecondsOfHaste = 0.6f; // between two presses of somebody who wants to get on

    private const float DragDistance = 10; // a shorter way is the unsteady hand of a click
    private const float SecondsToStop = 0.4f; // to see that what he pressed has gone
    private const float SecondsToGoOn = 1; // after that he means what has come in its place
    private const float SecondsToComeBack = 0.5f; // or what lies free again, which he knows
    private const float SecondsToSee = 0.35f; // from the focus of the window: nobody sees and presses something sooner

    private PointerArea? _pressed;
    private PointerArea? _dragged;
    private PointerArea? _near;
    private DropTarget? _target;
    private Vector2 _pressPosition;
    private PointerArea? _meant; // what a series of hasty presses began with
    private bool _hasStrayed; // from there, to what has come over it
    private double _meantAt;
    private double _overSince;
    private double _focusedAt = double.NegativeInfinity;
    private bool _isHeld;
    private bool _beganHere;

    /// <summary>In screen units.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; private set; }

    /// <summary>When the last press began, in the player's time.</summary>
    public double PressedAt { get; private set; }

    /// <summary>What hears the pointer now. During a press that is the thing pressed, or nothing.</summary>
    public PointerArea? Over { get; private set; }

    /// <summary>Whether the pointer is busy with the interface, so that the world must leave it alone.</summary>
    public bool IsTaken => _isHeld ? _beganHere : Over != null;

    /// <summary>
    /// Whether the press was already answered, as by a popup that closed, is one too many for something that has just gone, or only
    /// brings the window to the front. Where a click costs something, it isn't meant then.
    /// </summary>
    public bool IsAnswered { get; set; }

    /// <summary>Whether the player turns the wheel, or presses a key that does the same.</summary>
    public bool IsScrolling { get; private set; }

    internal void Step(Input input)
    {
        (Delta, Position) = (input.Pointer - Position, input.Pointer);
        _isHeld = input.IsHeld || input.IsReleased;
        IsAnswered &= _isHeld;
        if (!IsAlive(_dragged))
            _dragged = null;
        if (_isHeld && !input.IsPressed)
            Drag();

        var found = _dragged ?? AreaAt(Position);
        MoveOver(!_isHeld || input.IsPressed || found == _pressed ? found : _dragged);
        if (input.IsPressed)
            Press();
        if (input.IsReleased)
            Release();
        if (input.Wheel != 0)
            Turn(Over, input.Wheel);
        if (NotchesOf(input) is not 0 and var notches)
            Turn(AreaAt(Screen.Size / 2), notches);
        IsScrolling = input.Wheel != 0 || NotchesOf(input) != 0;

        input.PointerShape = IsAlive(Over) && Over.ShowsHand ? PointerShape.Hand : PointerShape.Arrow;
    }

    internal void Hear(WindowNews news)
    {
        if (news == WindowNews.FocusGained)
            _focusedAt = time.UnscaledSeconds;
    }

    /// <summary>The area in front at this point of the screen.</summary>
    public PointerArea? AreaAt(Vector2 point)
    {
        _near = null;
        var canvases = display.Canvases;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (AreaIn(canvases[i].Object, point) is { } found)
                return found;
        }

        var worldPoint = display.ToWorld(point);
        var world = display.World;
        for (var i = world.Count - 1; i >= 0; i--)
        {
            if (world[i] is Canvas canvas && AreaIn(canvas.Object, worldPoint) is { } found)
                return found;
        }

        return _near;
    }

    /// <summary>Whether the last press was at this point and not long ago, as of somebody who presses again and again to get on.</summary>
    public bool HasJustPressedAt(Vector2 point, float seconds = SecondsOfHaste) =>
        time.UnscaledSeconds < PressedAt + seconds && Vector2.Distance(point, _pressPosition) < DragDistance;

    /// <summary>All parts of the interface that are drawn at this point of the screen, the front one first.</summary>
    public List<SceneObject> AllUnder(Vector2 point)
    {
        var found = new List<SceneObject>();
        var canvases = display.Canvases;
        for (var i = canvases.Count - 1; i >= 0; i--)
            Collect(canvases[i].Object, point, found);
        foreach (var canvas in display.World.OfType<Canvas>().Reverse())
            Collect(canvas.Object, display.ToWorld(point), found);
        return found;
    }

    /// <summary>Presses and releases the middle of a part, as a player would; fails if something else is in front of it.</summary>
    public void Click(SceneObject thing)
    {
        thing.ArrangeNow();
        var area = AreaAt(thing.ScreenBox.Centre);
        if (area == null || !area.Object.IsBelow(thing) && !thing.IsBelow(area.Object))
            throw new InvalidOperationException($"'{thing}' can't be clicked, {(area == null ? "nothing" : $"'{area.Object}'")} is there.");

        area.OnPressed();
        area.OnReleased();
        if (area.IsInteractable)
            area.OnClicked();
    }

    private void MoveOver(PointerArea? area)
    {
        if (area == Over)
            return;

        var before = Over;
        (Over, _overSince) = (area, time.UnscaledSeconds);
        if (IsAlive(before))
            before.OnExited();
        if (IsAlive(area))
            area.OnEntered();
    }

    private void Press()
    {
        var isHasty = HasJustPressedAt(Position);
        (_pressPosition, PressedAt) = (Position, time.UnscaledSeconds);
        var hasWaited = _meant == null && !_hasStrayed && Over is { HearsFirstClick: true }; // for just this, while the game was loading
        var secondsToGoOn = _meant == Over ? SecondsToComeBack : SecondsToGoOn;
        if (!isHasty || hasWaited || _meant is { IsDestroyed: true } || PressedAt >= _overSince + secondsToGoOn)
            (_meant, _hasStrayed) = (Over, false);
        if (_meant == Over)
            _meantAt = PressedAt;
        _hasStrayed |= _meant != Over;
        IsAnswered = _hasStrayed; // also where the series began: a window has come and gone since
        if (Over is { IsInteractable: false })
            _overSince = PressedAt; // he can't have meant it yet
        _beganHere = Over != null;
        if (IsAnswered && _meant != null && PressedAt < _meantAt + SecondsToStop && Over is Button && !AreOnOneCanvas(Over, _meant))
            return; // the second click of a double click, and a window has just come or gone

        IsAnswered |= PressedAt < _focusedAt + SecondsToSee && Over is not { HearsFirstClick: true };
        _pressed = Over;
        for (var area = Over; IsAlive(area); area = AreaAbove(area))
            area.OnPressedWithin();
        if (IsAlive(_pressed))
            _pressed.OnPressed();
    }

    private static bool AreOnOneCanvas(PointerArea one, PointerArea other) =>
        one.Object.FindAbove<Canvas>() == other.Object.FindAbove<Canvas>();

    private void Drag()
    {
        var way = Position - _pressPosition;
        if (_dragged == null && IsAlive(_pressed) && way.Length() >= DragDistance)
        {
            _dragged = _pressed;
            while (_dragged != null && !_dragged.WantsDrag(way))
                _dragged = AreaAbove(_dragged);
            if (_dragged == null)
                return;

            MoveOver(_dragged);
            _pressed = null;
            _dragged.OnDragStarted();
        }

        if (!IsAlive(_dragged) || Delta == Vector2.Zero)
            return;

        _dragged.OnDragged();
        MoveOver(TargetAt(Position));
    }

    private void MoveOver(DropTarget? target)
    {
        if (target == _target)
            return;

        var before = _target;
        _target = target;
        if (before.Exists())
            before.TellLeft(_dragged!);
        target?.TellReached(_dragged!);
    }

    private DropTarget? TargetAt(Vector2 point)
    {
        foreach (var thing in AllUnder(point))
        {
            if (!thing.IsBelow(_dragged!.Object) && thing.FindAbove<DropTarget>() is { IsActive: true } target)
                return target;
        }

        return null;
    }

    private void Release()
    {
        var (pressed, dragged, target) = (_pressed, _dragged, _target);
        (_pressed, _dragged, _target) = (null, null, null);
        if (IsAlive(dragged))
        {
            if (target.Exists())
                target.TellDropped(dragged);
            dragged.OnDragEnded();
        }

        if (pressed != Over || !IsAlive(pressed))
            return;

        pressed.OnReleased();
        if (IsAlive(pressed) && pressed.IsInteractable)
            pressed.OnClicked();
    }

    /// <summary>Keys move the list in the middle of the screen as that many notches of the wheel would.</summary>
    private static float NotchesOf(Input input) =>
        input.IsKeyPressed(Key.Up) ? 2
        : input.IsKeyPressed(Key.Down) ? -2
        : input.IsKeyPressed(Key.PageUp) ? 8
        : input.IsKeyPressed(Key.PageDown) ? -8
        : 0;

    private void Turn(PointerArea? area, float notches)
    {
        while (area != null && !area.WantsWheel)
            area = AreaAbove(area);
        area?.OnWheel(notches);
    }

    private PointerArea? AreaIn(SceneObject thing, Vector2 point)
    {
        if (!thing.HasPointerAreas || !IsOpen(thing, point))
            return null;

        var children = thing.Branches;
        for (var i = children.Count - 1; i >= 0; i--)
        {
            if (children[i].ActiveInTree && !Display.IsLifted(children[i]) && AreaIn(children[i], point) is { } found)
                return found;
        }

        var visuals = thing.Visuals;
        for (var i = visuals.Count - 1; i >= 0; i--)
        {
            if (visuals[i] is not PointerArea { IsActive: true } area)
                continue;
            if (area.Covers(point))
                return _near == null || area.LeastSide > 0 && !_near.Object.IsBelow(thing) ? area : _near;
            if (_near == null && area.IsNear(point))
                _near = area;
        }

        return null;
    }

    private static void Collect(SceneObject thing, Vector2 point, List<SceneObject> found)
    {
        if (!IsOpen(thing, point))
            return;

        for (var i = thing.Children.Count - 1; i >= 0; i--)
        {
            if (thing.Children[i].ActiveInTree && !Display.IsLifted(thing.Children[i]))
                Collect(thing.Children[i], point, found);
        }

        if (thing.Transform is UiRect rect && rect.Contains(point) && thing.Visuals.Exists(visual => visual is { IsActive: true, IsFrame: false }))
            found.Add(thing);
    }

    /// <summary>Whether the pointer gets through to this part and what is below it.</summary>
    private static bool IsOpen(SceneObject thing, Vector2 point)
    {
        var visuals = thing.Visuals;
        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i].IsActive && !visuals[i].LetsPointerIn(point))
                return false;
        }

        return true;
    }

    private static PointerArea? AreaAbove(PointerArea area)
    {
        var above = area;
        do
            above = above.Object.Parent?.FindAbove<PointerArea>();
        while (above is { IsActive: false });
        return above;
    }

    private static bool IsAlive([NotNullWhen(true)] PointerArea? area) => area is { IsActive: true, IsDestroyed: false };
}
