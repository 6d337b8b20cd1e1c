using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Shows a part of something larger, its first child. It is moved by dragging, with the wheel and by code, and swings back
/// when it was pulled too far.
/// </summary>
public sealed class ScrollView : PointerArea
{
    private const float WheelStep = 160; // units a notch
    private const float SpeedLeft = 0.135f; // after a second of gliding
    private const float SlowestGlide = 12; // units a second

    private Vector2 _speed;
    private Vector2 _wheel; // the way that the wheel still asks for
    private Vector2 _shown;
    private Vector2 _dragStart;
    private bool _isDragged;

    public bool Vertical { get; set; } = true;
    public bool Horizontal { get; set; }

    /// <summary>How far it can be pulled beyond its upper end, in units: as far as there is something to see.</summary>
    public float RoomAbove { get; set; } = float.PositiveInfinity;

    /// <inheritdoc cref="RoomAbove"/>
    public float RoomBelow { get; set; } = float.PositiveInfinity;

    /// <summary>After each frame in which the content moved.</summary>
    public event Action? Scrolled;

    public UiRect Content => (UiRect)Object.Children[0].Transform;

    /// <summary>What is shown: 0 is the left and the lower end, 1 the right and the upper one.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(Longest.X > 0 ? Way.X / Longest.X : 0, Longest.Y > 0 ? 1 - Way.Y / Longest.Y : 1);
        set
        {
            Stop();
            Way = new Vector2(value.X, 1 - value.Y) * Longest;
        }
    }

    /// <summary>How far the content was moved to the left and up from where it begins.</summary>
    private Vector2 Way
    {
        get
        {
            var (content, view) = (Content.Box, Rect.Box);
            var corner = Content.LocalPoint + new Vector2(content.X, content.Top) * Content.LocalScale;
            return new(view.X - corner.X, corner.Y - view.Top);
        }
        set
        {
            var way = value - Way;
            Content.AnchoredPosition += new Vector2(Horizontal ? -way.X : 0, Vertical ? way.Y : 0);
        }
    }

    private Vector2 Longest => Vector2.Max(Vector2.Zero, Content.Size * Content.LocalScale - Rect.Size);

    public void Stop() => _speed = _wheel = Vector2.Zero;

    /// <summary>Brings something within the content to the middle, or as near to it as the ends allow.</summary>
    public void Show(SceneObject thing, float seconds = 0)
    {
        Object.ArrangeNow();
        var centre = Rect.FromWorld(thing.Transform is UiRect rect ? rect.WorldBox.Centre : thing.Transform.Point) - Rect.Box.Centre;
        var from = Way;
        var to = Vector2.Clamp(from + new Vector2(centre.X, -centre.Y), Vector2.Zero, Longest);
        Stop();
        if (seconds > 0)
            this.Animate(from, to, seconds, way => Way = way).Ease(Ease.InOutQuad).Unscaled();
        else
            Way = to;
    }

    /// <summary>Brings something within the content to the upper edge of the view, or as near to it as the ends allow.</summary>
    public void ShowFromTop(SceneObject thing, float margin = 0)
    {
        Object.ArrangeNow();
        Stop();
        Way = Vector2.Clamp(Way + new Vector2(0, Rect.WorldBox.Top - margin - ((UiRect)thing.Transform).WorldBox.Top), Vector2.Zero, Longest);
    }

    /// <summary>Lets parts of the content come, go or grow. What stands in the middle of the view stays there.</summary>
    public void KeepPlace(Action change)
    {
        Object.ArrangeNow();
        var seen = Content.Object.Children.LastOrDefault(part => part.Active && TopOf(part) > Rect.WorldBox.Centre.Y);
        var top = seen == null ? 0 : TopOf(seen);
        change();
        Object.ArrangeNow();
        if (seen is { Active: true })
            Way += new Vector2(0, top - TopOf(seen));

        static float TopOf(SceneObject part) => ((UiRect)part.Transform).WorldBox.Top;
    }

    protected internal override bool WantsDrag(Vector2 direction)
    {
        var isUpright = MathF.Abs(direction.Y) >= MathF.Abs(direction.X);
        return Moves(isUpright ? 1 : 0) || Moves(0) && Moves(1);
    }

    // A strip that runs sideways leaves the wheel to the list it stands in.
    protected internal override bool WantsWheel =>
        Moves(1) || Moves(0) && Object.Parent?.FindAbove<ScrollView>() is not { WantsWheel: true };

    protected internal override void OnPressedWithin()
    {
        Stop();
        this.KillTweens();
    }

    protected internal override void OnDragStarted()
    {
        _isDragged = true;
        _dragStart = PointerPoint + new Vector2(Way.X, -Way.Y);
        base.OnDragStarted();
    }

    protected internal override void OnDragged()
    {
        var way = _dragStart - PointerPoint;
        Way = new(Pull(0, way.X), Pull(1, -way.Y));
        base.OnDragged();
    }

    protected internal override void OnDragEnded()
    {
        _isDragged = false;
        base.OnDragEnded();
    }

    protected internal override void OnWheel(float notches)
    {
        this.KillTweens();
        _speed = Vector2.Zero;
        _wheel[Moves(1) ? 1 : 0] -= notches * WheelStep;
    }

    protected override void OnUpdate()
    {
        var seconds = Loop.Time.UnscaledDelta;
        if (Object.Children.Count == 0 || seconds == 0)
            return;

        if (_isDragged)
            _speed = Vector2.Lerp(_speed, (Way - _shown) / seconds, MathF.Min(1, 15 * seconds));
        else
            Way = new(Glide(0, seconds), Glide(1, seconds));

        if (Way == _shown)
            return;
        _shown = Way;
        Scrolled?.Invoke();
    }

    protected override void OnDisabled()
    {
        _isDragged = false;
        Stop();
    }

    private bool Moves(int axis) => (axis == 0 ? Horizontal : Vertical) && Object.Children.Count > 0 && Longest[axis] > 0;

    /// <summary>Follows the hand within the ends, and ever less beyond them.</summary>
    private float Pull(int axis, float way)
    {
        var end = Math.Clamp(way, 0, Longest[axis]);
        var beyond = way - end;
        return KeepRoom(axis, end + beyond / (1 + 2 * MathF.Abs(beyond) / Rect.Size[axis]));
    }

    private float KeepRoom(int axis, float way) => axis == 0 ? way : Math.Clamp(way, -RoomAbove, Longest.Y + RoomBelow);

    private float Glide(int axis, float seconds)
    {
        var way = Way[axis];
        var longest = Longest[axis];
        var turned = _wheel[axis] * Approach(15, seconds);
        _wheel[axis] -= turned;
        if (turned != 0)
            way = Math.Clamp(way + turned, 0, longest);

        way = KeepRoom(axis, way + _speed[axis] * seconds);
        var beyond = way - Math.Clamp(way, 0, longest);
        _speed[axis] *= MathF.Pow(SpeedLeft, seconds) * (beyond == 0 ? 1 : 1 - Approach(20, seconds));
        if (MathF.Abs(_speed[axis]) < SlowestGlide)
            _speed[axis] = 0;
        if (MathF.Abs(_wheel[axis]) < 0.5f)
            _wheel[axis] = 0;

        return way - beyond * (MathF.Abs(beyond) < 0.5f ? 1 : Approach(12, seconds));
    }

    /// <summary>The share of a way that is done when the rest shrinks at this rate.</summary>
    private static float Approach(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);
}
