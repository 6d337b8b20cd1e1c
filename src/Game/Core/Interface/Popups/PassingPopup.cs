namespace TobHelper;

/// <summary>A popup that goes with the next press beside its <see cref="IPopup.Window"/>; without one, with any press.</summary>
public abstract class PassingPopup : IPopup
{
    private bool _isNew;

    protected override Action WayBack => Hide;

    protected override void OnBeforeShow() => _isNew = true;

    protected override void OnUpdate()
    {
        // The press that called it may still be the one of this frame.
        if (Loop.Input.IsPressed && !_isNew && Window?.Contains(Loop.Pointer.Position) != true)
            Hide();
        _isNew = false;
    }
}
