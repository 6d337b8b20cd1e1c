using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Catches the pointer over its rectangle, so that nothing behind hears of it. What stands below it and catches nothing,
/// such as the icon of a button, belongs to it.
/// </summary>
public class PointerArea : Visual
{
    public event Action? Entered;
    public event Action? Exited;
    public event Action? Pressed;
    public event Action? Released;

    /// <summary>Pressed and released on the same thing, without a drag between.</summary>
    public event Action? Clicked;

    public event Action? DragStarted;
    public event Action? Dragged;
    public event Action? DragEnded;

    /// <summary>Follows the drags that begin here, unless a list below takes them.</summary>
    public bool Draggable { get; set; }

    /// <summary>Whether the click that brings the window to the front is meant for it, although it costs something: whoever hits "Play" wants to play.</summary>
    public bool HearsFirstClick { get; init; }

    /// <summary>The area's own switch. Without it, a click does nothing.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether a click does something: the own switch and those of all groups above are on.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var place = Object; place != null; place = place.Parent)
            {
                if (place.Get<Group>() is { Interactable: false, Enabled: true })
                    return false;
            }

            return Interactable;
        }
    }

    /// <summary>Whether the pointer becomes a hand here.</summary>
    public virtual bool ShowsHand => Clicked != null && IsInteractable;

    /// <summary>Where the pointer is, in the world of this area: on the screen, one unit is a unit of the screen.</summary>
    public Vector2 PointerPoint => Object.FromScreen(Loop.Pointer.Position);

    /// <summary>
    /// What is smaller is also hit beside its edges, as long as no other such thing is there. 0 for surfaces that are no targets.
    /// </summary>
    protected internal virtual float LeastSide => 0;

    protected internal virtual bool Covers(Vector2 worldPoint) => Rect.Contains(worldPoint);

    internal virtual bool IsNear(Vector2 worldPoint)
    {
        var missing = Vector2.Max(Vector2.Zero, new Vector2(LeastSide) - Rect.Size);
        return missing != Vector2.Zero && Rect.Contains(Box.Around(Rect.Box.Centre, Rect.Size + missing), worldPoint);
    }

    /// <summary>Whether it wants to follow a drag in this direction.</summary>
    protected internal virtual bool WantsDrag(Vector2 direction) => Draggable;

    /// <summary>Whether the wheel does something here.</summary>
    protected internal virtual bool WantsWheel => false;

    protected internal virtual void OnEntered() => Entered?.Invoke();
    protected internal virtual void OnExited() => Exited?.Invoke();
    protected internal virtual void OnPressed() => Pressed?.Invoke();
    protected internal virtual void OnReleased() => Released?.Invoke();
    protected internal virtual void OnClicked() => Clicked?.Invoke();
    protected internal virtual void OnDragStarted() => DragStarted?.Invoke();
    protected internal virtual void OnDragged() => Dragged?.Invoke();
    protected internal virtual void OnDragEnded() => DragEnded?.Invoke();

    /// <summary>A press began here or on something that stands on this area.</summary>
    protected internal virtual void OnPressedWithin() { }

    protected internal virtual void OnWheel(float notches) { }
}
