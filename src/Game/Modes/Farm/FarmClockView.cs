namespace Sproutmere.Farm;

/// <summary>A part of the farm that changes with time, and looks at it once a second.</summary>
public abstract class FarmClockView : Component
{
    private float _sinceLook;

    protected override void OnEnabled() => Look();

    protected override void OnUpdate()
    {
        _sinceLook += Loop.Time.UnscaledDelta;
        if (_sinceLook >= 1)
            Look();
    }

    /// <summary>When it appears, and from then on once a second.</summary>
    protected abstract void Refresh();

    private void Look()
    {
        _sinceLook = 0;
        Refresh();
    }
}
