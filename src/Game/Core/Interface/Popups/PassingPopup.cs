namespace TobHelper;

/// <summary>
/// A popup that closes with the next press beside its <see cref="IPopup.Window"/>, or with any press if there is nothing to press in it.
/// What lies beneath can be scrolled, and then it closes too.
/// </summary>
public abstract class PassingPopup : IPopup
{
    private bool _isNew;

    protected internal override IReadOnlyList<Enum> Spotlights => null;

    protected override Action WayBack => Hide;

    /// <summary>Whether it is only there to be read.</summary>
    protected virtual bool IsOnlyText => false;

    /// <summary>Whether the press that closes it has done its work, and pays for nothing that lies there.</summary>
    protected virtual bool TakesPress => true;

    protected override void OnBeforeShow() => _isNew = true;

    protected override void OnUpdate()
    {
        // The press that opened it may belong to this frame.
        if ((Loop.Input.IsPressed || Loop.Pointer.IsScrolling) && !_isNew && !IsLeaving && (IsOnlyText || Window?.Contains(Loop.Pointer.Position) != true))
        {
            Loop.Pointer.IsAnswered |= TakesPress;
            Hide();
        }

        _isNew = false;
    }
}
