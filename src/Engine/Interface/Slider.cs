using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>A value between 0 and 1 that the player sets by pulling a handle along a bar.</summary>
public sealed class Slider : PointerArea
{
    private float _value;

    /// <summary>The player moved the handle. Not raised when code sets the value.</summary>
    public event Action? Changed;

    public float Value
    {
        get => _value;
        set
        {
            _value = Math.Clamp(value, 0, 1);
            if (Filling != null)
                Filling.Amount = _value;
            if (Handle != null)
                (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { X = _value }, Handle.AnchorMax with { X = _value });
        }
    }

    public Image? Filling { get; set; }

    /// <summary>Stands on the bar, at the place of the value.</summary>
    public UiRect? Handle { get; set; }

    public override bool ShowsHand => IsInteractable;

    protected internal override float LeastSide => 96;

    protected internal override bool WantsDrag(Vector2 direction) => IsInteractable;

    protected internal override void OnPressed()
    {
        FollowPointer();
        base.OnPressed();
    }

    protected internal override void OnDragged()
    {
        FollowPointer();
        base.OnDragged();
    }

    private void FollowPointer()
    {
        if (!IsInteractable)
            return;

        var box = Rect.Box;
        Value = (Rect.FromWorld(PointerPoint).X - box.X) / box.Width;
        Changed?.Invoke();
    }
}
