namespace Sproutmere.Engine;

/// <summary>
/// Draws everything below it as one, in tree order: over the screen, where one unit is one unit of the screen,
/// or among the figures of the world, where it keeps the parts of one figure together.
/// </summary>
public sealed class Canvas : Visual
{
    private bool _lifted;

    public bool InWorld { get; init; }

    /// <summary>One in the world is drawn over the screen all the same, by its order: what the player carries from there to the field.</summary>
    public bool IsCarried { get; init; }

    /// <summary>It leaves no gap, so what lies behind needn't be drawn.</summary>
    public bool IsFilled { get; set; }

    internal bool IsOverScreen => !InWorld || IsCarried;

    internal bool HidesOthers => IsFilled && IsActive && Object.Get<Group>() is not { Alpha: < 1 };

    internal override bool IsFrame => true;

    /// <summary>Takes a canvas out of the one above it, to be drawn by its own order: a counter that shines over a popup.</summary>
    public bool Lifted
    {
        get => _lifted;
        set
        {
            if (_lifted == value)
                return;
            _lifted = value;
            Loop?.Display.Refresh(this);
        }
    }
}
