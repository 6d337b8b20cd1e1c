namespace Sproutmere;

/// <summary>For what begins anew at midnight, while the player looks at it.</summary>
public sealed class NewDay(Action onBegun) : Component
{
    private DateOnly _day;

    protected override void OnEnabled() => _day = Loop.Clock.Today;

    protected override void OnUpdate()
    {
        if (_day == Loop.Clock.Today)
            return;

        _day = Loop.Clock.Today;
        onBegun();
    }
}
