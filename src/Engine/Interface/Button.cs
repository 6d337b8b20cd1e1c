using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Something to press. It gives way under the pointer, also while the game is paused.</summary>
public class Button : PointerArea
{
    private const float PressedScale = 0.95f;
    private const float HoverScale = 1.03f;
    private const float PressSeconds = 0.08f;
    private const float ReleaseSeconds = 0.18f;
    private const float Overshoot = 6.7f; // from pressed to hovered, passes the end by 6 % of the button's size
    private const float FaceDrop = 10; // units that the face of a pressed button lies lower

    private bool _isGrey;
    private Tween? _scaling;

    /// <summary>Whether the button moves when it is pressed.</summary>
    public bool Animated { get; set; } = true;

    /// <summary>What the button's picture becomes while it is grey. Without it, all pictures lose their colours.</summary>
    public Picture? GreyPicture { get; set; }

    /// <summary>What stands on the button. It goes down with a picture that has a pressed twin.</summary>
    public UiRect? Face { get; set; }

    /// <summary>Whether the pointer holds it down now.</summary>
    public bool IsDown { get; private set; }

    /// <summary>The look of a button that is of no use now. It can still be pressed, for it may say why.</summary>
    public bool IsGrey
    {
        get => _isGrey;
        set
        {
            _isGrey = value;
            ShowPicture();
            foreach (var label in Object.FindAll<Label>())
                label.IsGrey = value && label.Object.Get<Image>() == null; // a price on its own ground stays readable
            foreach (var image in Object.FindAll<Image>())
                image.Grey = value && GreyPicture == null ? 1 : 0;
        }
    }

    public override bool ShowsHand => IsInteractable;

    protected internal override float LeastSide => 96; // what a hurried hand surely hits

    /// <summary>Also where its parts are seen beyond its edges: a word below it, a price, the dot that tells of news.</summary>
    protected internal override bool Covers(Vector2 worldPoint)
    {
        worldPoint = AtRest(worldPoint);
        return base.Covers(worldPoint) || ShowsPartAt(Object, worldPoint);
    }

    /// <summary>Only once the pointer has left it: before, a hand may just have slipped in a click.</summary>
    protected internal override bool WantsDrag(Vector2 direction) => base.WantsDrag(direction) && !Covers(PointerPoint);

    internal override bool IsNear(Vector2 worldPoint) => base.IsNear(AtRest(worldPoint));

    protected internal override void OnEntered()
    {
        if (IsInteractable)
            ScaleTo(HoverScale, ReleaseSeconds);
        base.OnEntered();
    }

    protected internal override void OnExited()
    {
        Lift();
        ScaleTo(1, ReleaseSeconds);
        base.OnExited();
    }

    protected internal override void OnPressed()
    {
        IsDown = true;
        ShowPicture();
        ScaleTo(PressedScale, PressSeconds);
        base.OnPressed();
    }

    protected internal override void OnReleased()
    {
        Lift();
        ScaleTo(IsInteractable ? HoverScale : 1, ReleaseSeconds)?.Ease(Ease.OutBack, Overshoot);
        base.OnReleased();
    }

    protected override void OnDisabled()
    {
        Lift();
        if (_scaling == null)
            return;

        _scaling.Kill();
        _scaling = null;
        Transform.LocalScale = Vector2.One;
    }

    // The same place on the button before it was pressed and shrank away from under the pointer
    private Vector2 AtRest(Vector2 worldPoint) =>
        IsDown && Animated ? Vector2.Lerp(Transform.Point, worldPoint, PressedScale / HoverScale) : worldPoint;

    private static bool ShowsPartAt(SceneObject thing, Vector2 worldPoint)
    {
        foreach (var part in thing.Branches)
        {
            if (part.ActiveInTree && IsSeenAt(part, worldPoint))
                return true;
        }

        return false;
    }

    private static bool IsSeenAt(SceneObject part, Vector2 worldPoint)
    {
        var isSeen = false;
        foreach (var visual in part.Visuals)
        {
            if (visual.IsActive && (visual is PointerArea { ShowsHand: true } || visual.IsHidden || !visual.LetsPointerIn(worldPoint)))
                return false;
            isSeen |= visual.IsActive && visual is not Rig && visual.IsSeenAt(worldPoint); // a hero may reach over other buttons
        }

        return isSeen || ShowsPartAt(part, worldPoint);
    }

    private void Lift()
    {
        IsDown = false;
        ShowPicture();
    }

    // Other motion of the button goes on: it may just be sliding in.
    private ValueTween? ScaleTo(float scale, float seconds)
    {
        if (!Animated)
            return null;

        _scaling?.Kill();
        var scaling = Transform.ScaleTo(scale, seconds).Unscaled();
        _scaling = scaling;
        return scaling;
    }

    private void ShowPicture()
    {
        if (Object.Get<Image>() is not { Picture: not null } image)
            return;

        var shown = _isGrey && GreyPicture != null ? GreyPicture : image.Picture;
        var sinks = IsDown && Art.Exists(shown.Name + "-pressed");
        if (sinks)
            shown = Art.Get(shown.Name + "-pressed");
        image.Instead = shown == image.Picture ? null : shown;
        if (Face != null)
            Face.AnchoredPosition = new(0, sinks ? -FaceDrop : 0);
    }
}
